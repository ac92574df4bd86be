import { asNewStyles } from '#library/packs/text-styles'
import { tellStep } from '#live/windows/tell-step'
import { uniqueStamp } from '#model/basics/chance'
import { changeTextTheme } from '#model/songs/change-text-theme'
import { normalizeSingleWorshipTheme } from '#model/songs/normalize-text-theme'
import type { WorshipTheme } from '#model/songs/text-theme'
import { raise } from '#state/hub'
import { save } from '#state/save'
import { state } from '#state/state'
import { ensureWorshipStyleFolder } from '#state/style-folders'

function setStyles(styles: WorshipTheme[]): Promise<boolean> {
  state.worshipThemes = styles
  raise('worship')
  return save('worshipThemes')
}

const withChanges = (id: string, changes: Partial<WorshipTheme>): WorshipTheme[] =>
  state.worshipThemes.map((style) => (style.id === id ? changeTextTheme(style, changes) : style))

/** Changes a text style, also while it is on air. */
export const editStyle = (id: string, changes: Partial<WorshipTheme>): void => void setStyles(withChanges(id, changes))

/** For a slider or colour that is still being dragged: it is stored when it is let go. */
export function editStyleLightly(id: string, changes: Partial<WorshipTheme>): void {
  const find = () => state.worshipThemes.find((style) => style.id === id)
  const before = find()
  state.worshipThemes = withChanges(id, changes)
  raise('worship')
  tellStep('worshipThemes', id, before, find())
}

/** What a style is until somebody sets something. */
export const newStyle: Readonly<WorshipTheme> = normalizeSingleWorshipTheme({
  id: '',
  name: '',
  font: 'Montserrat',
  align: 'center',
  mainSize: 56,
  streamSize: 30,
  marginLeft: 8,
  marginRight: 8,
  textColor: '#ffffff',
  strokeColor: '#000000',
  strokeW: 2,
  shadowEnabled: true,
  shadowBlur: 18,
  boxStyle: 'lines_fit',
  boxColor: '#050814',
  boxOp: 0.78,
  autoStyleMode: 'ALL_CAPS',
})

function addStyle(style: WorshipTheme): string {
  const id = `th_${uniqueStamp()}`
  setStyles([...state.worshipThemes, { ...style, id }])
  return id
}

/** Both answer the id of the new style. */
export const createStyle = (): string =>
  addStyle({ ...newStyle, name: `Estilo ${state.worshipThemes.length + 1} · Personalizado` })

export const duplicateStyle = (style: WorshipTheme): string =>
  addStyle({ ...style, name: `${style.name || 'Estilo'} (Copia)` })

/** The last one stays: every text needs a style. Answers whether it is gone. */
export function deleteStyle(id: string): boolean {
  if (state.worshipThemes.length <= 1) return false
  setStyles(state.worshipThemes.filter((style) => style.id !== id))
  return true
}

/** Adds styles from elsewhere; none of those that are there is replaced. Answers whether the store kept them. */
export function addStyles(added: readonly WorshipTheme[]): Promise<boolean> {
  const styles = asNewStyles(added, state.worshipThemes).map((style) => ({
    ...style,
    folder: ensureWorshipStyleFolder(style.folder),
  }))
  return setStyles([...state.worshipThemes, ...styles])
}
