import { chance } from '#model/basics/chance'
import type { MediaBankItem } from '#model/media/media-records'
import { type Change, changeOf, join } from '#state/changes'
import { on, raise } from '#state/hub'
import { state } from '#state/state'
import { letGoOfCaptures } from './bank'
import { editBankItems, setBank } from './bank-items'
import { rememberClips, rememberedClip } from './clip-memory'
import { syncLoopsIntoCatalog } from './loop-scenes'
import { isForToday } from './picked-files'
import { markAsBack } from './running-order-files'

/** A change, the whole bank of the main console, or the question for it. */
type News = Change | { all: MediaBankItem[] } | 'what is there?'

const otherConsole = new BroadcastChannel('zolvavj_media_bank')
const say = (news: News) => otherConsole.postMessage(news)

/** What the other console has, once there is one. */
let known: MediaBankItem[] | undefined

/** Milliseconds until the main console's answer to a change has arrived. */
const UNANSWERED = 500

/** What the second console has just changed of items that both had. */
let lately: { change: Change; at: number }[] = []

const isOfKnownItems = ({ was, is }: Change) => was?.length === is?.length

/** Of what both set at once the second one's stands, as it does in the main one. */
function withOwnChanges(bank: readonly unknown[]): readonly unknown[] {
  lately = lately.filter(({ at }) => chance.monotonic() - at < UNANSWERED)
  return lately.reduce<readonly unknown[]>((joined, { change }) => join(joined, change) as unknown[], bank)
}

function tellChanges(): void {
  const bank = state.videoLoopsBank
  if (!known || bank === known) return
  const change = changeOf('', known, bank)
  known = bank
  if (!change) return
  say(change)
  if (state.IS_COMPANION_CONTROL_WIN && isOfKnownItems(change)) lately.push({ change, at: chance.monotonic() })
}

function take(bank: MediaBankItem[]): void {
  known = bank
  setBank(bank)
  raise('playlist')
}

/** The address of a file that was picked there ends with that window. */
async function keepFile(item: MediaBankItem): Promise<void> {
  const file = await fetch(item.url).then((answer) => answer.blob())
  editBankItems(new Set([item.id]), { url: URL.createObjectURL(file) })
}

/** Milliseconds after which the store has what both consoles remembered of a clip. */
const PAUSE = 1000

const changedThere = new Set<string>()
let timer: ReturnType<typeof setTimeout> | undefined

/** Of a clip that is remembered for the first time each console stores all settings: those of the bank count. */
function rememberLater(items: readonly MediaBankItem[]): void {
  for (const { id } of items) changedThere.add(id)
  clearTimeout(timer)
  timer = setTimeout(() => {
    const changed = state.videoLoopsBank.filter(({ id }) => changedThere.has(id))
    changedThere.clear()
    rememberClips(changed.filter(rememberedClip))
  }, PAUSE)
}

function takeChange(change: Change): void {
  const before = new Set(state.videoLoopsBank)
  const ids = new Set(state.videoLoopsBank.map(({ id }) => id))
  // What changed here in this moment has yet to be told.
  tellChanges()
  take(withOwnChanges(join(state.videoLoopsBank, change) as MediaBankItem[]) as MediaBankItem[])
  letGoOfCaptures()
  if (state.IS_COMPANION_CONTROL_WIN) return
  rememberLater(state.videoLoopsBank.filter((item) => !before.has(item)))
  const added = state.videoLoopsBank.filter(({ id }) => !ids.has(id))
  syncLoopsIntoCatalog(added)
  markAsBack(added)
  for (const item of added) if (isForToday(item)) void keepFile(item).catch(console.warn)
}

/** Both consoles have one media bank: that of the main one, with what either changes in it. */
export function shareBank(): void {
  const isSecond = state.IS_COMPANION_CONTROL_WIN
  otherConsole.onmessage = ({ data: news }: MessageEvent<News>) => {
    if (news === 'what is there?') {
      if (isSecond) return
      known = state.videoLoopsBank
      say({ all: known })
    } else if ('all' in news) {
      if (isSecond) take(news.all)
    } else {
      takeChange(news)
    }
  }
  on('bank', tellChanges)
  if (isSecond) {
    say('what is there?')
  } else {
    known = state.videoLoopsBank
    say({ all: known })
  }
}
