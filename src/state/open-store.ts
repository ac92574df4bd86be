import { chance, uniqueStamp } from '#model/basics/chance'
import { type Change, textOf } from './changes'
import { openDatabase, placeOf } from './database'
import { holdValues, type Source } from './held-values'
import { raise } from './hub'
import { textWriter } from './text-writer'

interface News {
  round: string
  changes: readonly Change[]
}

type ChangeListener = (keys: string[], elsewhere: boolean) => void

export interface Store {
  text: (key: string) => string | undefined
  /** The list itself: its records may be shared, and are never written into. */
  list: (key: string) => readonly unknown[] | undefined
  /**
   * Sets values, or functions that make them when they are written, and answers once they are kept whether all were.
   * Lists are best given as they are: only their new records are written. Nothing removes the key.
   */
  write: (values: Record<string, Source>) => Promise<boolean>
  remove: (...keys: string[]) => Promise<boolean>
  /** Tells what every window begins with where nothing is stored: two that change it at once keep both changes. */
  beginWith: (values: Record<string, Source>) => void
  /** Tells which keys have new values, and whether another window of the program wrote them. */
  onChange: (listener: ChangeListener) => void
  /** The keys whose newest value is not on the disk, or not yet. */
  readonly unkept: readonly string[]
  /** What the operator should know when values are not kept. The topic "storage" tells when it changes. */
  readonly trouble: string
}

const notKept =
  'No se pudieron guardar los últimos cambios: puede que el disco esté lleno. Podés seguir trabajando. Liberá espacio antes de cerrar el programa y se guardan solos.'
const partlyRead =
  'Una parte de lo guardado está dañada en el disco y no se pudo leer. Lo demás está completo y se sigue guardando.'
const notRead =
  'No se pudieron leer los datos guardados: puede que el disco esté lleno. Liberá espacio, cerrá el programa y volvé a abrirlo. Hasta entonces no se guarda nada, para no pisar lo que ya tenías.'

/** From one write to the next: with the write itself it is all that a power cut takes away. */
const pause = 250
const retryAfter = 5000

/** From a window that opens. */
const greeting = 'here I am'
/** A busy machine takes its time to bring the answer. */
const answerTime = 30_000

const keysOf = (changes: readonly Change[]) => changes.map(({ key }) => key)

/** Reads all values into memory. Windows that open the same store join each other's changes. */
export async function openStore(name: string): Promise<Store> {
  const database = openDatabase(name, () => writeIn(0))
  const writeTexts = textWriter(name)
  const windows = new BroadcastChannel(name)
  const thisWindow = chance.random()
  const nextRound = () => `${uniqueStamp()} ${thisWindow}`
  const listeners: ChangeListener[] = []
  const values = holdValues()
  let answers: ((refused: ReadonlySet<string>) => void)[] = []
  const reading = database.read()
  let turn: Promise<unknown> = reading
  let timer: ReturnType<typeof setTimeout> | undefined
  /** Names the write that is under way. */
  let round = ''
  let restUntil = chance.monotonic()
  let isReadable = true
  /** What was set though nothing is written. */
  const lost = new Set<string>()
  /** Whether another window may listen. */
  let isShared = true
  const hearsNobody = setTimeout(() => {
    isShared = false
  }, answerTime)
  /** What this window has written in the time that a change of another one may take. */
  let lately: (News & { at: number })[] = []
  /** Changes that were read with their values. */
  let known: ReadonlySet<string> = new Set()
  let damage = ''
  let trouble = ''

  function setTrouble(text: string): void {
    if (text === trouble) return
    trouble = text
    raise('storage')
  }

  function tell(keys: string[], elsewhere: boolean): void {
    if (keys.length > 0) for (const listener of listeners) listener(keys, elsewhere)
  }

  /** Joining what other windows changed and writing go one after the other. */
  function inTurn(task: () => void | Promise<void>): void {
    turn = turn.then(task).catch((error) => console.error('The store failed:', error))
  }

  function writeIn(milliseconds: number): void {
    clearTimeout(timer)
    timer = setTimeout(() => inTurn(writeDue), milliseconds)
  }

  async function writeDue(): Promise<void> {
    clearTimeout(timer)
    if (await database.wasReplaced().catch(() => false)) values.setAll()
    const waiting = answers
    answers = []
    const refused = new Set<string>()
    const taken = values.takeChanges(refused)
    const changes = [...taken.values()].filter((change) => change !== undefined)
    const ownRound = nextRound()
    round = ownRound
    for (const key of await database.keep(round, changes)) refused.add(key)
    round = ''

    const written = changes.filter(({ key }) => !refused.has(key))
    for (const key of taken.keys()) if (!refused.has(key)) values.settle(key)
    for (const answer of waiting) answer(refused)
    tellWindows({ round: ownRound, changes: written })
    const now = chance.monotonic()
    lately = [...lately.filter(({ at }) => now - at < answerTime), { round: ownRound, changes: written, at: now }]
    restUntil = now + pause
    if (answers.length > 0) writeIn(pause)
    else if (refused.size > 0) writeIn(retryAfter)
    setTrouble(refused.size > 0 ? notKept : damage)
    tell(keysOf(written), false)
    if (written.length > 0) writeTexts()
  }

  function tellWindows(news: News): void {
    if (isShared && news.changes.length > 0) windows.postMessage(news)
  }

  /** A page that closes waits for nothing. What is under way may get there or not: this takes its place, also where it was taken back. */
  function writeAtOnce(): void {
    const taken = [...values.takeChanges(new Set())]
    const changes = taken.map(([key, change]) => change ?? { key, was: undefined, is: undefined })
    if (changes.length === 0) return
    database.keepLast(round || nextRound(), changes)
    // Under a name of its own: what was read of this round may be what this takes the place of.
    tellWindows({ round: '', changes })
  }

  async function write(sources: Record<string, Source>): Promise<boolean> {
    const keys = Object.keys(sources)
    if (!isReadable) {
      for (const key of keys) lost.add(key)
      return false
    }
    for (const key of keys) values.set(key, sources[key])
    if (!round) writeIn(restUntil - chance.monotonic())
    const refused = await new Promise<ReadonlySet<string>>((answer) => answers.push(answer))
    return !keys.some((key) => refused.has(key))
  }

  windows.onmessage = ({ data }: MessageEvent<News | typeof greeting>) => {
    clearTimeout(hearsNobody)
    isShared = true
    if (data === greeting) {
      // Also one that opens again has to know that somebody listens.
      windows.postMessage({ round: '', changes: [] } satisfies News)
      return
    }
    inTurn(() => {
      // Joined once more, an earlier change would undo what was made since.
      const changes = data.changes.filter((change) => !known.has(placeOf(data.round, change)))
      changes.forEach(values.join)
      // Of the same value the later one stands, in every window and after a restart.
      const later = data.round ? lately.filter(({ round }) => round > data.round) : []
      const keys = new Set(keysOf(changes))
      for (const own of later) own.changes.filter(({ key }) => keys.has(key)).forEach(values.joinAgain)
      tell(keysOf(changes), true)
    })
  }
  windows.postMessage(greeting)
  try {
    const stored = await reading
    known = stored.places
    for (const [key, value] of stored.values) {
      values.kept.set(key, value)
      if (value === undefined) damage = partlyRead
    }
    setTrouble(damage)
    if (known.size > 0) writeTexts()
    for (const leaving of ['beforeunload', 'visibilitychange']) addEventListener(leaving, () => inTurn(writeDue))
    addEventListener('pagehide', writeAtOnce)
    // Unless it agrees to this, the browser may throw everything away when the disk runs full.
    navigator.storage?.persist()
  } catch {
    windows.close()
    isReadable = false
    setTrouble(notRead)
  }

  return {
    text: (key) => textOf(values.newest(key)),
    list: values.list,
    beginWith: values.beginWith,
    write,
    remove: (...keys) => write(Object.fromEntries(keys.map((key) => [key, undefined]))),
    onChange: (listener) => listeners.push(listener),
    get unkept() {
      return [...values.dueKeys(), ...lost]
    },
    get trouble() {
      return trouble
    },
  }
}
