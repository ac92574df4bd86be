/** A block of the crew's rundown. */
export interface ProductionCue {
  id: string
  title: string
  durationSec?: number
  hasFixedTime?: boolean
  /** "HH:MM:SS", or empty. */
  fixedTime?: string
  /** The block's texts by the ids of their columns. */
  customFields?: Readonly<Record<string, string>>
}

export interface ProductionColumn {
  id: string
  name: string
}

type TimerStatus = 'stopped' | 'running' | 'paused'

export interface ProductionTimer {
  status: TimerStatus
  /** While it does not run; negative past its end. */
  remainingSec: number
  /** While it runs: when it ends by the clock that all devices share, a whole second. */
  targetEndTimestamp: number | null
}

/** While it is active it is read and driven in place of the block's timer. */
export interface ProductionExtraTimer extends ProductionTimer {
  active: boolean
  mode: 'countdown' | 'countup'
  label: string
  elapsedSec: number
  startTimestamp: number | null
}

/** What the crew's devices share: each change sends it whole. */
export interface ProductionRundownState {
  eventStartTime: string
  customColumns: readonly ProductionColumn[]
  rundown: readonly ProductionCue[]
  activeIndex: number
  autoContinue: boolean
  stepMinutes: number
  timer: ProductionTimer
  extra: ProductionExtraTimer
  overtimePulseEnabled: boolean
  overtimePulseSec: number
}

/** What one press does to the rundown. It is done once more where somebody else was faster. */
export type ProductionStep = (before: ProductionRundownState) => ProductionRundownState

export const productionAtStart = (): ProductionRundownState => ({
  eventStartTime: '19:00:00',
  customColumns: [
    { id: 'col-area', name: 'Área' },
    { id: 'col-desc', name: 'Descripción' },
  ],
  rundown: [],
  activeIndex: 0,
  autoContinue: false,
  stepMinutes: 1,
  timer: { status: 'stopped', remainingSec: 0, targetEndTimestamp: null },
  extra: {
    active: false,
    mode: 'countdown',
    label: 'CUENTA REGRESIVA',
    status: 'stopped',
    remainingSec: 0,
    elapsedSec: 0,
    targetEndTimestamp: null,
    startTimestamp: null,
  },
  overtimePulseEnabled: true,
  overtimePulseSec: 2.4,
})
