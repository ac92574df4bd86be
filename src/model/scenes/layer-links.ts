/** What goes on air together, by id. */
export interface LayerLinksStore {
  overlayToBg: Record<string, string>
  songToStyle: Record<string, string>
  songToBg: Record<string, string>
}
