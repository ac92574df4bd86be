import { asText, isRecord } from '#model/basics/plain-data'
import { amount, type Form, flag, inForm, listOf, needed, recordOf, texts } from '#model/basics/sound'
import { DEFAULT_MINISTRY_INFO, type MinistryCard, type MinistryProfile } from './ministry-records'

const COUNTDOWN_SECONDS = 300

/** Whole seconds; none are the usual five minutes. */
export const countdownSeconds = (foreign: unknown): number =>
  Math.max(0, Math.trunc(amount(0, 1e6)(foreign) ?? 0)) || COUNTDOWN_SECONDS

/** A picture that its record holds. An address would be loaded by every window from wherever it leads. */
export const embeddedPicture = (foreign: unknown): string =>
  typeof foreign === 'string' && /^data:image\//i.test(foreign) ? foreign : ''

const readCards = listOf(
  recordOf<MinistryCard>({
    id: asText,
    enabled: needed(flag, true),
    name: asText,
    isCountdown: needed(flag, false),
    sec: countdownSeconds,
    showQr: needed(flag, false),
    qrDataUrl: embeddedPicture,
    appendSchedules: needed(flag, false),
    fields: (foreign) => (texts(foreign)?.length ? (texts(foreign) as string[]) : ['TÍTULO DE PLACA']),
  }),
)

type BuiltIn = keyof typeof DEFAULT_MINISTRY_INFO.cards

/** The cards that every church begins with, and where their second line stood in earlier versions. */
const builtIn: readonly (readonly [id: BuiltIn, name: string, second?: 'subtitle' | 'alias'])[] = [
  ['welcome', 'Placa Bienvenidos', 'subtitle'],
  ['countdown', 'Cuenta Regresiva Inicio Reunión'],
  ['connect', 'Tarjeta ¡Hola! Queremos Conocerte', 'subtitle'],
  ['offering', 'Diezmos y Ofrendas', 'alias'],
  ['missions', 'Ofrenda Misionera', 'alias'],
  ['closing', 'Nos Vemos la Próxima Reunión', 'subtitle'],
]

function builtInCard([id, name, second]: (typeof builtIn)[number], former: Record<string, unknown>) {
  const card = isRecord(former[id]) ? former[id] : {}
  const usual: Record<string, unknown> = DEFAULT_MINISTRY_INFO.cards[id]
  const isOffering = second === 'alias'
  return {
    id,
    enabled: card.enabled !== false,
    name,
    isCountdown: id === 'countdown',
    sec: id === 'countdown' ? card.sec : undefined,
    showQr: isOffering && card.showQr !== false,
    qrDataUrl: isOffering ? card.qrDataUrl : '',
    appendSchedules: id === 'closing',
    fields: ['title', ...(second ? [second] : [])].map((field) => asText(card[field]) || usual[field]),
  }
}

/** The cards of a profile. One from an earlier version, or with none, gets the six that every church begins with. */
function ensureMinistryDynamicCardsList(profile: Record<string, unknown>): MinistryCard[] {
  const cards = readCards(profile.cardsList) ?? []
  if (cards.length > 0) return cards
  const former = isRecord(profile.cards) ? profile.cards : {}
  return readCards(builtIn.map((each) => builtInCard(each, former))) ?? []
}

/** Overlays go on air by the ids of their cards: two of the same would go together. */
function withOwnIds(cards: MinistryCard[]): MinistryCard[] {
  const taken = new Set<string>()
  return cards.map((card, index) => {
    let id = card.id || `${card.isCountdown ? 'cd' : 'custom'}_${cards.length - 1 - index}`
    while (taken.has(id)) id += '_'
    taken.add(id)
    return id === card.id ? card : { ...card, id }
  })
}

/** What colour fields can show. */
const plainColour = /^#[\da-f]{6}$/i

const profileForm: Form<Omit<MinistryProfile, 'cardsList'>> = {
  churchName: asText,
  schedules: asText,
  palette: (foreign) =>
    DEFAULT_MINISTRY_INFO.palette.map((usual, index) => {
      const colour = Array.isArray(foreign) ? foreign[index] : undefined
      return plainColour.test(colour) ? colour : usual
    }),
  preferredFont: (foreign) => asText(foreign) || DEFAULT_MINISTRY_INFO.preferredFont,
}

/** A church's profile from the store or a file, with each part in its form. What is not known of it stays. */
export const readMinistry = (foreign: Record<string, unknown>): MinistryProfile => ({
  ...inForm(foreign, profileForm),
  cardsList: withOwnIds(ensureMinistryDynamicCardsList(foreign)),
})
