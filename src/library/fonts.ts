import { actions } from '#state/actions'
import { raise } from '#state/hub'
import { state } from '#state/state'

/** The type families that the desk brings. */
const GOOGLE_FONTS_LIST: readonly string[] = [
  'Syne',
  'Inter',
  'Montserrat',
  'Poppins',
  'Oswald',
  'Bebas Neue',
  'Anton',
  'Archivo Black',
  'Plus Jakarta Sans',
  'Outfit',
  'Raleway',
  'Rubik',
  'Cinzel',
  'Cormorant Garamond',
  'Playfair Display',
  'DM Serif Display',
  'Lora',
  'Merriweather',
  'Caveat',
  'Space Mono',
]

/** These, and those of this computer once they were looked for. */
export const getAllAvailableFonts = (): string[] => [...new Set([...GOOGLE_FONTS_LIST, ...state.localSystemFonts])]

/** The same for a list to choose from. */
export const fontOptions = () => getAllAvailableFonts().map((family) => [family, family] as const)

type FontQuery = () => Promise<readonly { family: string }[]>

/** Looks for the type families of this computer, which the operator may refuse. */
export async function loadLocalSystemFonts(): Promise<string[]> {
  const { queryLocalFonts } = window as { queryLocalFonts?: FontQuery }
  if (!queryLocalFonts) {
    actions.showAlert?.(
      'Tu navegador actual no expone queryLocalFonts(). Usá el Ejecutable Desktop o Chrome/Edge actualizado.',
    )
    return []
  }
  try {
    const families = new Set((await queryLocalFonts()).map(({ family }) => family))
    const named = [...families].filter((family) => family && !family.startsWith('.'))
    state.localSystemFonts = named.sort((one, other) => one.localeCompare(other))
    raise('editor', 'setup')
    return state.localSystemFonts
  } catch {
    return []
  }
}
