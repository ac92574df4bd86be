import type { MediaBankItem } from '#model/media/media-records'
import { type Change, changeOf, join } from '#state/changes'
import { on, raise } from '#state/hub'
import { state } from '#state/state'
import { letGoOfCaptures } from './bank'
import { syncLoopsIntoCatalog } from './loop-scenes'
import { isForToday } from './picked-files'
import { markAsBack } from './running-order-files'

/** A change, the whole bank of the main console, or the question for it. */
type News = Change | { all: MediaBankItem[] } | 'what is there?'

const otherConsole = new BroadcastChannel('zolvavj_media_bank')
const say = (news: News) => otherConsole.postMessage(news)

/** What the other console has, once there is one. */
let known: MediaBankItem[] | undefined

function tellChanges(): void {
  const bank = state.videoLoopsBank
  if (!known || bank === known) return
  const change = changeOf('', known, bank)
  known = bank
  if (change) say(change)
}

function take(bank: MediaBankItem[]): void {
  known = bank
  state.videoLoopsBank = bank
  raise('bank', 'playlist')
}

/** The address of a file that was picked there ends with that window. */
async function keepFile(item: MediaBankItem): Promise<void> {
  const file = await fetch(item.url).then((answer) => answer.blob())
  const url = URL.createObjectURL(file)
  state.videoLoopsBank = state.videoLoopsBank.map((each) => (each.id === item.id ? { ...each, url } : each))
  raise('bank')
}

function takeChange(change: Change): void {
  const before = new Set(state.videoLoopsBank.map(({ id }) => id))
  // What changed here in this moment has yet to be told.
  tellChanges()
  take(join(state.videoLoopsBank, change) as MediaBankItem[])
  letGoOfCaptures()
  if (state.IS_COMPANION_CONTROL_WIN) return
  const added = state.videoLoopsBank.filter(({ id }) => !before.has(id))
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
