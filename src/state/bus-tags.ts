import { state } from './state'

/** The buses that some screen listens to, in the order of the screens. */
export function getActiveOutputBusTags(): string[] {
  const tags = state.screens.filter(({ enabled }) => enabled !== false).map(({ tag }) => (tag ?? 'LED').trim())
  return [...new Set(tags.filter(Boolean))]
}
