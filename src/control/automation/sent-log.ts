import { raise } from '#state/hub'
import { wallTime } from '../wall-time'

interface SentCue {
  ts: string
  protocolTag: string
  summary: string
  ok: boolean
}

const MOST = 50

let entries: readonly SentCue[] = []
let isCleared = false

/** What went out to other programs, the newest first. */
export const sentCues = (): readonly SentCue[] => entries
export const isSentLogCleared = (): boolean => isCleared

export function appendExtOutLog(protocolTag: string, summary: string, ok = true): void {
  entries = [{ ts: wallTime(), protocolTag, summary, ok }, ...entries].slice(0, MOST)
  raise('sentCues')
}

export function clearSentLog(): void {
  entries = []
  isCleared = true
  raise('sentCues')
}
