import type { Topic } from '#state/hub'

/** What changes the things that can be fired. */
export const cueTopics: readonly Topic[] = [
  'view',
  'control',
  'presets',
  'overlays',
  'bank',
  'carousel',
  'decks',
  'worship',
  'setlists',
  'favourites',
]
