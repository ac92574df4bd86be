/*
 * Holds ready-made colour sets for the full-screen message, as plain data for a row of buttons.
 */
import type { FullScreenNotice } from './notice-records'

/**
 * Picked from the notice itself, so a colour renamed there fails to compile here. A look must name
 * all four; its sign stays outside them and isn't part of the message's colours.
 */
type Colours = Pick<FullScreenNotice, 'bgColor' | 'titleColor' | 'textColor' | 'subColor'>

/** Looks of the full-screen message that one press gives it. */
export const fullScreenColours: readonly { name: string; label: string; sign: string; colours: Colours }[] = [
  {
    name: 'dark',
    label: 'Oscuro',
    sign: '#64748b',
    colours: { bgColor: '#090d18', titleColor: '#fbbf24', textColor: '#ffffff', subColor: '#cbd5e1' },
  },
  {
    name: 'red',
    label: 'Urgente Rojo',
    sign: '#dc2626',
    colours: { bgColor: '#450a0a', titleColor: '#fde047', textColor: '#fef2f2', subColor: '#fecaca' },
  },
  {
    name: 'blue',
    label: 'Institucional',
    sign: '#38bdf8',
    colours: { bgColor: '#082f49', titleColor: '#38bdf8', textColor: '#f0f9ff', subColor: '#bae6fd' },
  },
  {
    name: 'gold',
    label: 'Dorado',
    sign: '#fbbf24',
    colours: { bgColor: '#291802', titleColor: '#fde047', textColor: '#fffbeb', subColor: '#fde68a' },
  },
]
