import type { ProfilePack } from '#library/packs/ministry-profile'
import { reducedPicture } from '#library/reduced-picture'
import type { MinistryCard } from '#model/ministry/ministry-records'
import { state } from '#state/state'
import { keepLogo, largest, setMinistry } from './edit-ministry'

/** A code that can't be read is left out. */
async function withSoundCode(card: MinistryCard): Promise<MinistryCard> {
  const qrDataUrl = card.qrDataUrl && (await reducedPicture(card.qrDataUrl, largest.code).catch(() => ''))
  return { ...card, qrDataUrl }
}

/**
 * Takes over what a file holds of a church, with its pictures as large as this desk shows them. A logo that can't be
 * read leaves the present one. Answers whether the store kept all.
 */
export async function importProfile({
  ministryInfo,
  ministryLogoDataUrl: logo,
}: Partial<ProfilePack>): Promise<boolean> {
  const cardsList = await Promise.all((ministryInfo?.cardsList ?? []).map(withSoundCode))
  const newLogo = logo && (await reducedPicture(logo, largest.logo).catch(() => state.ministryLogoDataUrl))
  const kept = await Promise.all([
    !ministryInfo || setMinistry({ ...ministryInfo, cardsList }),
    newLogo === undefined || keepLogo(newLogo),
  ])
  return kept.every(Boolean)
}
