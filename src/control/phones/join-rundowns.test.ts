/*
 * Runs `joinRundowns` between two rooms held in memory, one for the building and one for the
 * relay. A test changes either room as a phone would, calls `join` and compares what both rooms
 * hold afterwards. Each `join` is one round: it starts from what the last one kept in `known`, and
 * moves the shared `now` on when it succeeds. The relay reads `now` two minutes ahead, so a moment
 * stored there is 120,000 greater than the same moment in the building.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { chance } from '#model/basics/chance'
import { asRecord } from '#model/basics/plain-data'
import { type ProductionRundownState, productionAtStart } from '#model/production/production-records'
import { startedAt } from '#model/production/production-timers'
import { keepRoom } from '#rooms/keep-room'
import { type AskRoom, joinRundowns, notJoined } from './join-rundowns'

const NOW = 1_800_000_000_000
/** The relay's clock is right, the building's two minutes late. */
const AHEAD = 120_000

/** A room with a clock of its own. */
function openRoom(ahead = 0) {
  // Reading finds nothing and writing does nothing, so a new room starts without a rundown.
  const room = keepRoom({ read: () => undefined, write: () => {} })
  const ask: AskRoom = async (action, body) => {
    // Set anew at each request, because both rooms go through the one mocked clock and either may
    // be asked next.
    vi.spyOn(chance, 'wallClock').mockReturnValue(now + ahead)
    // Through JSON, as over a network: fields that are undefined disappear, and the rooms share no
    // objects with the test or each other.
    return room.answer(action, JSON.parse(JSON.stringify(body))) ?? {}
  }
  const stored = async () => asRecord((await ask('get_production', {})).production)
  const record = async () => (await stored()).payload as ProductionRundownState
  return {
    ask,
    record,
    // Null while the room has no rundown, which is also how `joinRundowns` is told of an empty
    // relay.
    stamp: async () => ((await stored()).updatedAt as number) ?? null,
    titles: async () => (await record()).rundown.map(({ title }) => title),
    // Sends a whole rundown: the defaults, over them what is stored, over that the changes. No
    // `replaces` goes along, unlike with the writes of `joinRundowns`.
    change: async (changes: Partial<ProductionRundownState>) =>
      ask('update_production', { payload: { ...productionAtStart(), ...(await record()), ...changes } }),
  }
}

let now = NOW
let building = openRoom()
let relay = openRoom(AHEAD)
let known = notJoined

beforeEach(() => {
  ;[now, building, relay, known] = [NOW, openRoom(), openRoom(AHEAD), notJoined]
})

async function join(ahead = AHEAD): Promise<void> {
  // Taken from the rooms at each call, so a test that puts another `ask` in place before it joins
  // is heard.
  const rooms = { building: building.ask, relay: relay.ask }
  // Kept at each step, so a join that fails halfway still leaves its last state for the next one.
  const keep = (joined: typeof known) => {
    known = joined
  }
  await joinRundowns(known, rooms, await relay.stamp(), ahead, keep)
  // Not reached when the join throws: time then stands still until a later one works.
  now += 1200
}

const blocks = (...titles: string[]) => titles.map((title) => ({ id: title, title }))

test('what one changes both have, and a countdown ends at the same moment by either clock', async () => {
  await building.change({ rundown: blocks('Alabanza'), timer: startedAt(300, NOW) })
  await join()
  expect((await relay.record()).timer.targetEndTimestamp).toBe(NOW + 300_000 + AHEAD)
  await relay.change({ rundown: blocks('Alabanza', 'Anuncios') })
  await join()
  expect(await building.titles()).toEqual(['Alabanza', 'Anuncios'])
  expect((await building.record()).timer.targetEndTimestamp).toBe(NOW + 300_000)

  const stamps = () => Promise.all([building.stamp(), relay.stamp()])
  const before = await stamps()
  await join()
  expect(await stamps(), 'nothing is told twice').toEqual(before)
  // The relay's clock now counts as equal, so the building takes the relay's moment unshifted.
  // Neither stamp has changed; the different clock alone keeps the join from returning early.
  await join(0)
  expect((await building.record()).timer.targetEndTimestamp, 'the clock was set').toBe(NOW + 300_000 + AHEAD)
})

test('who worked on either side while the link was gone loses nothing, and the same block goes on', async () => {
  await relay.change({ rundown: blocks('Alabanza', 'Anuncios') })
  await join()
  await relay.change({ rundown: blocks('Bienvenida', 'Alabanza', 'Anuncios') })
  // Index 1 is Anuncios here. With Bienvenida merged in front of it the same block stands at 2,
  // which is what both rooms must then hold.
  await building.change({ rundown: blocks('Alabanza', 'Anuncios', 'Cierre'), activeIndex: 1 })
  await join()
  expect(await relay.titles()).toEqual(['Bienvenida', 'Alabanza', 'Anuncios', 'Cierre'])
  expect(await building.record()).toEqual(await relay.record())
  expect((await relay.record()).activeIndex).toBe(2)
})

test.each([
  ['the later one', ['Viejo'], ['Nuevo'], ['Nuevo']],
  ['the one that has blocks', ['Viejo'], [], ['Viejo']],
])('of two that never met %s stays', async (_, first, second, expected) => {
  await relay.change({ rundown: blocks(...first) })
  now += 1000
  // Later in truth, though not by the bare clocks: the building writes at NOW + 1,000, the relay
  // wrote at NOW + 120,000. Only with the clock added does the building win, and in the second
  // case its empty rundown gives way all the same.
  await building.change({ rundown: blocks(...second) })
  await join()
  expect([await relay.titles(), await building.titles()]).toEqual([expected, expected])
})

test('a phone that changes the rundown while it is joined keeps its change', async () => {
  await relay.change({ rundown: blocks('Alabanza') })
  await join()
  await relay.change({ rundown: blocks('Alabanza', 'Anuncios') })
  const { ask } = building
  // The phone's change slips in between the join's reading and its writing. The write then names a
  // stamp that is gone and is refused, so nothing is kept, and the second join merges from the old
  // common state.
  building.ask = async (action, body) => {
    if (action === 'update_production') {
      building.ask = ask
      await building.change({ rundown: blocks('Cierre', 'Alabanza') })
    }
    return ask(action, body)
  }
  await join()
  await join()
  expect(await building.titles()).toEqual(['Cierre', 'Alabanza', 'Anuncios'])
  expect(await relay.titles()).toEqual(await building.titles())
})

/** What happens to the next change that the console tells the relay. */
const onTheWay: Record<string, (tell: () => unknown) => unknown> = {
  'is taken': (tell) => tell(),
  'is taken, but the answer is lost': async (tell) => {
    await tell()
    throw new TypeError('Failed to fetch')
  },
  'never arrives': () => {
    throw new TypeError('Failed to fetch')
  },
  'comes after that of a phone': async (tell) => {
    await relay.change({ autoContinue: true })
    return tell()
  },
}

test.each(
  Object.keys(onTheWay).flatMap((way) => [
    { way, before: ['Alabanza'] },
    { way, before: [] },
  ]),
)(
  'what the building takes back while the relay hears of it stays so: it $way, after $before',
  async ({ way, before }) => {
    if (before.length > 0) await relay.change({ rundown: blocks(...before) })
    await join()
    await building.change({ rundown: blocks(...before, 'Anuncios', 'Cierre'), timer: startedAt(300, NOW) })
    const { ask } = relay
    relay.ask = async (action, body) => {
      if (action !== 'update_production') return ask(action, body)
      relay.ask = ask
      const answer = await onTheWay[way]?.(() => ask(action, body))
      return answer as Awaited<ReturnType<AskRoom>>
    }
    // Two of the ways make the join throw; what it kept before that is what the next joins start
    // from.
    await join().catch(() => {})
    // Takes back Anuncios and the countdown. If the relay had taken them unnoticed, a merge from
    // the older common state would bring Anuncios back as something new.
    await building.change({ rundown: blocks(...before, 'Cierre'), timer: productionAtStart().timer })
    const seen = (await relay.record())?.rundown ?? []
    if (seen.length > 0) await relay.change({ rundown: [...seen, ...blocks('Ofrenda')] })
    for (let time = 0; time < 3; time++) await join()
    const expected = [...before, 'Cierre', ...(seen.length > 0 ? ['Ofrenda'] : [])]
    // Sorted, since only the blocks are settled here; the next line holds both rooms to the same
    // order.
    expect((await building.titles()).toSorted()).toEqual(expected.toSorted())
    expect(await relay.titles()).toEqual(await building.titles())
    expect((await relay.record()).timer.status).toBe('stopped')
  },
)

test('a block that moves in the building leaves the countdown as it was started elsewhere', async () => {
  await relay.change({ rundown: blocks('Alabanza', 'Anuncios') })
  await join()
  await relay.change({ timer: startedAt(300, NOW) })
  // Index 1 now means Alabanza, which was active before the move too. What runs is compared by the
  // block's id, so the building has not changed it and the relay's countdown stays.
  await building.change({ rundown: blocks('Anuncios', 'Alabanza'), activeIndex: 1 })
  await join()
  expect(await building.record()).toMatchObject({ activeIndex: 1, timer: { status: 'running' } })
})

test('two who begin at the same time on either side both keep what they have, and so does who has it when a room has lost its own', async () => {
  // Joins two empty rooms, so that there is a common beginning. Without it only one of the two
  // rundowns would be chosen.
  await join()
  await relay.change({ rundown: blocks('Alabanza') })
  await building.change({ rundown: blocks('Cierre') })
  await join()
  expect(await relay.titles()).toEqual(['Alabanza', 'Cierre'])
  // A room without a record counts as having lost it, not as having deleted the blocks, so the
  // other side fills it again.
  relay = openRoom(AHEAD)
  await join()
  building = openRoom()
  await join()
  expect([await relay.titles(), await building.titles()]).toEqual([
    ['Alabanza', 'Cierre'],
    ['Alabanza', 'Cierre'],
  ])
})
