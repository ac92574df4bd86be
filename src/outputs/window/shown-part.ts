import type { StateUpdate } from '#model/desk/messages'

/** What an output window needs of a snapshot: of all scenes it looks up only the overlays on air. */
export const shownPart = <T extends Pick<StateUpdate, 'presets' | 'activeOverlayIds'>>(update: T): T => ({
  ...update,
  presets: update.presets?.filter(({ id }) => update.activeOverlayIds?.includes(id)),
})
