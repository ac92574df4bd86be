import { jsonFile } from '#library/json-file'
import { isRecord } from '#model/basics/plain-data'
import type { MinistryProfile } from '#model/ministry/ministry-records'
import { embeddedPicture, readMinistry } from '#model/ministry/read-ministry'

export interface ProfilePack {
  ministryInfo: MinistryProfile
  ministryLogoDataUrl: string
}

/** The church as a file that other desks read, named after it. */
export const ministryProfilePack = ({ ministryInfo, ministryLogoDataUrl }: ProfilePack): File =>
  jsonFile(`${ministryInfo.churchName.trim() || 'iglesia'}_perfil`, {
    type: 'ZOLVAVJ_MINISTRY_PROFILE',
    ministryInfo,
    ministryLogoDataUrl,
  })

/** What a file holds of a church; an empty logo is one that was taken away. Fails when it is no JSON. */
export function profileInPack(text: string): Partial<ProfilePack> {
  const pack: unknown = JSON.parse(text)
  if (!isRecord(pack)) return {}
  const { ministryInfo, ministryLogoDataUrl: logo } = pack
  const hasLogo = logo === '' || embeddedPicture(logo) !== ''
  return {
    ...(isRecord(ministryInfo) && { ministryInfo: readMinistry(ministryInfo) }),
    ...(hasLogo && { ministryLogoDataUrl: logo as string }),
  }
}
