/**
 * Offers ready-made sets of colours under their names. Place in the list carries meaning, since
 * the first set doubles as the fallback, so new ones belong after it. The type accepts any number
 * of colours; only the entries themselves keep to four.
 */
export interface Palette {
  name: string
  /** Four colours, dark to light. */
  colors: string[]
}

/** The first one also serves scenes that have no palette. */
export const PALETTES: readonly Palette[] = [
  { name: 'Océano Profundo', colors: ['#020914', '#082f49', '#0369a1', '#bae6fd'] },
  { name: 'Ámbar & Oro', colors: ['#070503', '#45230a', '#d97706', '#fef3c7'] },
  { name: 'Navidad Paz & Oro', colors: ['#080604', '#7f1d1d', '#eab308', '#fef9c3'] },
  { name: 'Pascuas Resurrección', colors: ['#060913', '#1e3a8a', '#f59e0b', '#ffffff'] },
  { name: 'Reyes Epifanía', colors: ['#0b0414', '#581c87', '#d97706', '#fde68a'] },
  { name: 'Acción de Gracias', colors: ['#120804', '#9a3412', '#ea580c', '#fed7aa'] },
  { name: 'Bautismos Agua Viva', colors: ['#03111a', '#0369a1', '#22d3ee', '#ecfeff'] },
  { name: 'Santa Cena Carmesí', colors: ['#0d0305', '#881337', '#e11d48', '#ffe4e6'] },
]
