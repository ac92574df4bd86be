/** What screens can listen for. */
export type Topic =
  /** The view on screen. */
  | 'view'
  | 'presets'
  | 'folders'
  /** What the catalogue shows of the scenes, and which of them are selected. */
  | 'catalogue'
  | 'preview'
  /** The scene whose six variants are offered. */
  | 'variants'
  | 'onAir'
  | 'overlays'
  | 'bank'
  /** What is open in the media preview, how it plays and how it is set. */
  | 'clip'
  | 'playlist'
  /** What was launched and still loads. */
  | 'onItsWay'
  | 'setlists'
  | 'favourites'
  | 'worship'
  /** The metronome's beat. */
  | 'beat'
  /** The verses and versions of the Bible, and which version is in use. */
  | 'bible'
  | 'decks'
  | 'carousel'
  | 'logo'
  | 'notices'
  /** A phone's call that waits for the operator. */
  | 'request'
  | 'stage'
  | 'setup'
  /** Which output windows stand open, and what the network may watch. */
  | 'outputs'
  /** How the stream looks, and where media stand on it. */
  | 'stream'
  | 'editor'
  /** The church's profile and logo. */
  | 'ministry'
  | 'control'
  /** How the desk is linked with the church's Drive, and what was carried last. */
  | 'drive'
  /** Something was stored that other windows show, too. */
  | 'shown'
  /** What came from MIDI devices, and which of them are connected. */
  | 'midi'
  /** What the desk has told other programs. */
  | 'sentCues'
  /** The packs that the relay offers, and which of them were seen and installed. */
  | 'packs'
  | 'storage'
  | 'status'
  /** The version that runs, and a newer one. */
  | 'updates'
