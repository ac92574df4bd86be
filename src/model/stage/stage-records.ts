/*
 * Describes what the stage displays are drawn from, and builds the record they start with. The
 * timer is stored as fixed clock readings and seconds at rest, not as a ticking value, so the
 * record changes only when somebody acts on it and the time shown is worked out from it when
 * needed.
 */
import type { Timed } from '#model/notices/hide-by-time'

/** The timer that speakers see. */
export interface StageTimerState {
  active: boolean
  mode: 'countdown' | 'countup' | 'target_time'
  status: 'stopped' | 'running' | 'paused'
  label: string
  /**
   * The full length, to which a reset goes back.
   */
  durationSec: number
  /**
   * What is left while a countdown rests. While it runs, targetEndMs counts instead and this value
   * stays as it was at the start. It is negative after a pause past the end.
   */
  remainingSec: number
  /**
   * Seconds counted before the present run; the run itself is added from startedAtMs.
   */
  elapsedSec: number
  /**
   * A reading of chance.monotonic(), not a date: the moment when a running countdown reaches zero.
   * With 0 the display falls back to remainingSec.
   */
  targetEndMs: number
  startedAtMs: number
  /** Time of day: "12:00:00". */
  targetClockStr: string
}

export type StageColor = 'amber' | 'red' | 'emerald' | 'sky'

export interface StageQuickTag {
  id: string
  text: string
  color: StageColor
}

export interface StageMessageState extends Timed {
  text: string
  colorKey: StageColor
  blink: boolean
  blinkSec: number
  marquee: boolean
  quickTags: StageQuickTag[]
}

export interface RundownCue {
  id: string
  title: string
  durationSec?: number
}

/** What only the people on the platform see: timer, message and running order. */
export interface StageControlState {
  takeoverMode: 'normal' | 'countdown' | 'clock' | 'message'
  showTimerInNormal: boolean
  overtimeBlink: boolean
  overtimeBlinkSec: number
  clockColor: string
  timerColor: string
  timer: StageTimerState
  message: StageMessageState
  rundown: RundownCue[]
  activeRundownIdx: number
}

/**
 * A function and not a constant, so each caller gets nested objects and lists of its own.
 */
export const stageControlAtStart = (): StageControlState => ({
  takeoverMode: 'normal',
  showTimerInNormal: true,
  overtimeBlink: true,
  overtimeBlinkSec: 1,
  clockColor: '#fde047',
  timerColor: '#34d399',
  timer: {
    active: false,
    mode: 'countdown',
    status: 'stopped',
    label: 'TIEMPO PREDICACIÓN',
    durationSec: 2100,
    remainingSec: 2100,
    elapsedSec: 0,
    targetEndMs: 0,
    startedAtMs: 0,
    targetClockStr: '12:00:00',
  },
  message: {
    visible: false,
    text: 'QUEDAN 2 MINUTOS',
    colorKey: 'amber',
    blink: true,
    blinkSec: 1,
    marquee: false,
    autoHide: false,
    autoHideSec: 15,
    shownAt: 0,
    quickTags: [
      { id: 'qt1', text: 'TIEMPO CUMPLIDO — POR FAVOR CERRAR', color: 'red' },
      { id: 'qt2', text: 'QUEDAN 2 MINUTOS', color: 'amber' },
      { id: 'qt3', text: 'QUEDAN 5 MINUTOS', color: 'amber' },
      { id: 'qt4', text: 'ÚLTIMA CANCIÓN', color: 'sky' },
      { id: 'qt5', text: 'PASAMOS A ORACIÓN / MINISTRACIÓN', color: 'emerald' },
    ],
  },
  rundown: [
    { id: 'rd_1', title: 'PREVIA & CUENTA REGRESIVA', durationSec: 300 },
    { id: 'rd_2', title: 'ALABANZA & ADORACIÓN', durationSec: 1500 },
    { id: 'rd_3', title: 'BIENVENIDA, DIEZMOS & ANUNCIOS', durationSec: 600 },
    { id: 'rd_4', title: 'PREDICACIÓN', durationSec: 2400 },
    { id: 'rd_5', title: 'MINISTRACIÓN & CIERRE', durationSec: 600 },
  ],
  activeRundownIdx: 0,
})
