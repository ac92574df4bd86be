/** What every window knows of the church. */
export interface MinistryInfo {
  churchName: string
}

/** An announcement of which an overlay is made. */
export interface MinistryCard {
  id: string
  /** Whether it gets an overlay. */
  enabled: boolean
  name: string
  /** Its first line stands over a clock. */
  isCountdown: boolean
  sec: number
  /** Whether a picture stands beside the text, usually a code to scan. */
  showQr: boolean
  qrDataUrl: string
  /** The days and times of the meetings come last. */
  appendSchedules: boolean
  fields: string[]
}

/** All that is told of the church in one place. */
export interface MinistryProfile extends MinistryInfo {
  schedules: string
  /** The card's ground, a second colour, the accent and the text. */
  palette: string[]
  preferredFont: string
  cardsList: MinistryCard[]
}

export const ministryAtStart = (): MinistryInfo => ({ churchName: 'ZOLVA · MINISTERIO DE ADORACIÓN' })

/** A new church. Its cards stand in the form of earlier versions, which profiles still bring along. */
export const DEFAULT_MINISTRY_INFO = {
  ...ministryAtStart(),
  schedules: 'Domingos 10:00 y 19:00 hs · Miércoles 20:00 hs',
  palette: ['#070913', '#1e3a8a', '#38bdf8', '#ffffff'],
  preferredFont: 'Syne',
  cards: {
    welcome: { enabled: true, title: '¡BIENVENIDOS!', subtitle: 'Qué bueno verte de nuevo' },
    countdown: { enabled: true, title: 'COMENZAMOS LA REUNIÓN EN', sec: 300, subtitle: 'Prepará tu corazón' },
    connect: {
      enabled: true,
      title: '¡HOLA! QUEREMOS CONOCERTE',
      subtitle: 'Acercate al stand de bienvenida al finalizar',
    },
    offering: { enabled: true, title: 'DIEZMOS Y OFRENDAS', alias: 'Alias: tu.alias.ofrendas', showQr: true },
    missions: { enabled: true, title: 'OFRENDA MISIONERA', alias: 'Alias: tu.alias.misiones', showQr: true },
    closing: {
      enabled: true,
      title: 'NOS VEMOS LA PRÓXIMA REUNIÓN',
      subtitle: 'Nuestros días y horarios de servicios son:',
    },
  },
}
