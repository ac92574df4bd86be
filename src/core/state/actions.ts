/**
 * What can be asked for by name: by a button, a key, a MIDI pad, a phone or a cue.
 * The module that knows how puts its function here when it loads; in a window without that module
 * the action is absent, and callers write `actions.flash?.()`.
 */
export interface Actions {
  takePreviewToProgram: () => void
  turnOffLogoModeIfActive: () => void
  toggleLogo: () => void
  toggleBlackout: () => void
  flash: () => void
  toggleOverlay: (id: string) => void
  toggleMasterOverlays: () => void
  turnOffAllOverlays: () => void
  preparePresetInPreview: (id: string, clickedExplicitly?: boolean) => void
  clearUnpinnedLiveImage: () => void
  closeLivePresentation: (immediate?: boolean) => void
}

export const actions: Partial<Actions> = {}
