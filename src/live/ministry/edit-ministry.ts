import { reducedPicture } from '#library/reduced-picture'
import { setMinistryLogo } from '#live/logo/choose-logo'
import { broadcastState, scheduleLightBroadcastState } from '#live/windows/live-sync'
import { uniqueStamp } from '#model/basics/chance'
import type { MinistryCard, MinistryProfile } from '#model/ministry/ministry-records'
import { raise } from '#state/hub'
import { save } from '#state/save'
import { state } from '#state/state'

/** Puts another profile in place. Answers whether the store kept it. */
export function setMinistry(profile: MinistryProfile): Promise<boolean> {
  const isRenamed = profile.churchName !== state.ministryInfo.churchName
  state.ministryInfo = profile
  raise('ministry')
  // Of all this, the other windows show the name.
  if (isRenamed) scheduleLightBroadcastState()
  return save('ministryInfo')
}

export const editMinistry = (changes: Partial<MinistryProfile>): Promise<boolean> =>
  setMinistry({ ...state.ministryInfo, ...changes })

export function editCard(id: string, changes: Partial<MinistryCard>): void {
  const { cardsList } = state.ministryInfo
  editMinistry({ cardsList: cardsList.map((card) => (card.id === id ? { ...card, ...changes } : card)) })
}

export function addCard(): void {
  const { cardsList } = state.ministryInfo
  const card: MinistryCard = {
    id: `mcard_${uniqueStamp()}`,
    enabled: true,
    name: `Placa Personalizada #${cardsList.length + 1}`,
    isCountdown: false,
    sec: 300,
    showQr: false,
    qrDataUrl: '',
    appendSchedules: false,
    fields: ['TÍTULO DE LA TARJETA', 'Subtítulo o información adicional'],
  }
  editMinistry({ cardsList: [...cardsList, card] })
}

export const deleteCard = (id: string): Promise<boolean> =>
  editMinistry({ cardsList: state.ministryInfo.cardsList.filter((card) => card.id !== id) })

/** Keeps the church's logo, or none. The stream's channel logo follows. */
export function keepLogo(address: string): Promise<boolean> {
  state.ministryLogoDataUrl = address
  raise('ministry')
  broadcastState()
  return save('ministryLogoDataUrl')
}

/** The part of the frame that each picture fills at most. */
export const largest = { logo: 1 / 2, code: 1 / 3 }

/** A picture becomes the church's logo, and what "Ir a Logo" shows. Fails when it is none. */
export async function takeLogo(file: File): Promise<void> {
  keepLogo(await reducedPicture(file, largest.logo))
  // The main console chooses what covers the hall.
  if (!state.IS_COMPANION_CONTROL_WIN) await setMinistryLogo()
}

/** The picture beside a card's text. Fails when it is none. */
export const takeCode = async (id: string, file: File): Promise<void> =>
  editCard(id, { qrDataUrl: await reducedPicture(file, largest.code), showQr: true })
