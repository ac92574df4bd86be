/*
 * Describes the four notices, their motion in and out of the picture, and the values they start
 * with. The keys of Notices carry the rest: motions and the list of keys follow from them, so a
 * new notice has to be added to the type and to both starting records. Timed gives each notice the
 * fields from which its end is reckoned.
 */
import type { Timed } from './hide-by-time'

export type NoticeCorner = 'top-left' | 'top-right' | 'bottom-left' | 'bottom-right'

export interface BadgeNotice extends Timed {
  text: string
  corner: NoticeCorner
  scale: number
  showIcon: boolean
  neon: boolean
  showInStream: boolean
  bgColor: string
  borderColor: string
  textColor: string
  /** The last value that was on air, offered again. */
  lastValue: string
  /** A phone has asked for it. */
  isRemote?: boolean
}

/** The ushers call the owner of a car. */
export interface VehicleNotice extends BadgeNotice {
  /**
   * Upper-case plate as called, or the car's words when noPlate is set.
   */
  plate: string
  noPlate?: boolean
  /**
   * These three may be left over from an earlier car, so they count only while noPlate is true.
   */
  brand?: string
  model?: string
  colorDesc?: string
}

/** The children's room calls parents by their child's number. */
export interface KidsNotice extends BadgeNotice {
  /**
   * Text rather than a number: it is trimmed and put in upper case, so letters and leading zeros
   * survive.
   */
  number: string
  icon?: string
}

export interface TickerNotice extends Timed {
  text: string
  position: 'bottom' | 'top'
  sizePct: number
  speedPct: number
  bgColor: string
  textColor: string
  presets: string[]
}

export interface FullScreenNotice extends Timed {
  title: string
  body: string
  subtitle: string
  bgColor: string
  bgOpacity: number
  titleColor: string
  textColor: string
  subColor: string
  titleScale: number
  bodyScale: number
  subScale: number
}

export interface Notices {
  vehicles: VehicleNotice
  kids: KidsNotice
  ticker: TickerNotice
  fullSlide: FullScreenNotice
}

export type NoticeKey = keyof Notices

/** A notice on its way into the picture or out of it. */
export interface NoticeMotion<Notice> {
  /** 0 outside the picture, 1 at rest in it. */
  progress: number
  /** What it said when it was last to be seen: it leaves with these words. */
  last?: Notice
}

/**
 * Ties each key to its own kind of notice, so the last words of a ticker can't be stored as those
 * of a vehicle.
 */
export type NoticeMotions = { [Key in NoticeKey]: NoticeMotion<Notices[Key]> }

export const noticesOutside = (): NoticeMotions => ({
  vehicles: { progress: 0 },
  kids: { progress: 0 },
  ticker: { progress: 0 },
  fullSlide: { progress: 0 },
})

/**
 * The extra fields are settings, not notices. They stay out of Notices so that NoticeKey, and with
 * it hideNotices, doesn't reach them.
 */
export interface MainNoticesState extends Notices {
  mirrorToPrompter: boolean
  animDurationMs?: number
}

/**
 * Spread into both badges, which copies only the top level. Its values are all plain, so nothing
 * is shared; an array added here would be. A shownAt of 0 means not yet shown, and secondsToHide
 * then gives no time.
 */
const badge = {
  visible: false,
  scale: 100,
  showIcon: true,
  neon: true,
  showInStream: false,
  bgColor: '#0f172a',
  textColor: '#ffffff',
  autoHide: true,
  autoHideSec: 18,
  shownAt: 0,
  lastValue: '',
}

/**
 * A function, so that each caller gets new objects and its own list of presets.
 */
export const noticesAtStart = (): Notices => ({
  vehicles: {
    ...badge,
    plate: '',
    text: 'Patente — acercarse a informes',
    corner: 'top-right',
    borderColor: '#f59e0b',
  },
  kids: {
    ...badge,
    number: '',
    text: 'Kids #— acercarse a 1er piso',
    corner: 'top-left',
    borderColor: '#38bdf8',
  },
  ticker: {
    visible: false,
    text: 'Bienvenidos a nuestra reunión general — Por favor silenciar los teléfonos celulares',
    position: 'bottom',
    sizePct: 100,
    speedPct: 100,
    bgColor: '#b91c1c',
    textColor: '#ffffff',
    autoHide: false,
    autoHideSec: 20,
    shownAt: 0,
    presets: [
      'Bienvenidos a nuestra reunión general — Por favor silenciar celulares',
      'Sala de Niños abierta en 1er piso — Inscripciones habilitadas',
      'Al finalizar te esperamos en el stand de Bienvenida',
    ],
  },
  fullSlide: {
    visible: false,
    title: 'AVISO IMPORTANTE',
    body: 'Solicitamos a los padres de Sala de Cuna acercarse un momento al hall de entrada.',
    subtitle: 'Muchas gracias por tu colaboración',
    bgColor: '#090d18',
    bgOpacity: 88,
    titleColor: '#fbbf24',
    textColor: '#ffffff',
    subColor: '#cbd5e1',
    titleScale: 100,
    bodyScale: 100,
    subScale: 100,
    autoHide: false,
    autoHideSec: 15,
    shownAt: 0,
  },
})

/**
 * Types are gone at run time, so the keys are read from a starting record; they hold as long as it
 * has exactly the fields of Notices. hideNotices walks this list.
 */
export const noticeKeys = Object.keys(noticesAtStart()) as readonly NoticeKey[]
