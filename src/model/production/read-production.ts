/*
 * Turns foreign data into a rundown in two steps: the readers in `form` take each field by itself,
 * then `takeableProduction` judges the whole by its counts, ids and size. A bad field costs just
 * that field, while a breach of the whole refuses everything.
 */
import { asText, isRecord } from '#model/basics/plain-data'
import { amount, flag, inForm, listOf, mapOf, needed, oneOf, type Reader, recordOf, text } from '#model/basics/sound'
import type {
  ProductionColumn,
  ProductionCue,
  ProductionExtraTimer,
  ProductionRundownState,
  ProductionTimer,
} from './production-records'

const MOST_BLOCKS = 500
const MOST_COLUMNS = 50
const MOST_LETTERS = 300_000
/**
 * Below zero too, since a timer past its end has negative seconds left.
 */
const seconds = amount(-1e7, 1e7)
/**
 * Unreadable moments become null, which the timers take as not running.
 */
const instant: Reader<number | null> = (foreign) => amount(0, 8e15)(foreign) ?? null

/**
 * Shared by the block's timer and the extra one. `needed` supplies a value, so a timer that is
 * read at all has a status and seconds.
 */
const timer = {
  status: needed(oneOf('stopped', 'running', 'paused'), 'stopped'),
  remainingSec: needed(seconds, 0),
  targetEndTimestamp: instant,
}

/** Fields that can't be read are missing: whoever takes the record keeps his own. */
const form = {
  eventStartTime: text,
  customColumns: listOf(recordOf<ProductionColumn>({ id: asText, name: asText })),
  rundown: listOf(
    recordOf<ProductionCue>({
      id: asText,
      title: asText,
      durationSec: amount(0, 1e7),
      hasFixedTime: flag,
      fixedTime: text,
      customFields: mapOf(text),
    }),
  ),
  activeIndex: amount(0, MOST_BLOCKS),
  autoContinue: flag,
  stepMinutes: amount(1, 120),
  timer: recordOf<ProductionTimer>(timer),
  extra: recordOf<ProductionExtraTimer>({
    ...timer,
    active: needed(flag, false),
    mode: needed(oneOf('countdown', 'countup'), 'countdown'),
    label: asText,
    elapsedSec: needed(amount(0, 1e7), 0),
    startTimestamp: instant,
  }),
  overtimePulseEnabled: flag,
  overtimePulseSec: amount(0, 60),
}

export const readProduction = (foreign: Record<string, unknown>): Partial<ProductionRundownState> =>
  inForm<Partial<ProductionRundownState>>(foreign, form)

/** Rows are known by their ids. */
const haveOwnIds = (list: readonly { id: string }[]) => new Set(list.map(({ id }) => id)).size === list.length

/** A rundown that the devices of a crew can work with, or nothing. */
export function takeableProduction(foreign: unknown): Record<string, unknown> | undefined {
  // Checked before reading, because the default below would let a record without a rundown pass as
  // an empty one.
  if (!isRecord(foreign) || !Array.isArray(foreign.rundown)) return undefined
  const read = readProduction(foreign)
  const { rundown = [], customColumns = [] } = read
  // Counts and ids are those of the rows that could be read, the length that of all that came.
  // `&&` leaves the costly `JSON.stringify` for last.
  const isTakeable =
    rundown.length <= MOST_BLOCKS &&
    customColumns.length <= MOST_COLUMNS &&
    haveOwnIds(rundown) &&
    haveOwnIds(customColumns) &&
    JSON.stringify(foreign).length <= MOST_LETTERS
  return isTakeable ? { ...read } : undefined
}
