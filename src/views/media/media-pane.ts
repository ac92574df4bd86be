/*
 * Lays out the media view and ties each part to the events that redraw it. mountMediaPane first
 * renders fixed containers into the two given elements and then fills these by id, so the markup
 * has to come before the lookups. Afterwards keepDrawn redraws a part upon the events named for
 * it. It also has the saved order of the bank applied once.
 */
import { html, render } from 'lit-html'
import { applySavedMediaBankCustomOrder } from '#library/media/order'
import { findSoundOutputs } from '#live/captures/sound-outputs'
import { on } from '#state/hub'
import { state } from '#state/state'
import { element } from '#ui/frame/element'
import { keepDrawn } from '#ui/frame/keep-drawn'
import { mountBankGrid } from './bank/bank-grid'
import { bankTools } from './bank/bank-tools'
import { foldersBar } from './bank/folders-bar'
import { mediaSelectionBar } from './bank/selection-bar'
import { clipEditor } from './clip-editor'
import { mountMediaPlaylist } from './playlist'
import './media.css'
import { previewMonitor, showMonitor } from './preview/monitor'
import { timeline } from './preview/timeline'
import { transport } from './preview/transport'
import { soundDevices } from './sound-devices'

/** Sorts as the operator did once there is something to sort. */
function sortOnce(): void {
  // The flag is set before sorting, so a 'bank' event raised by the sorting itself would not start
  // it again. With 0, 1 and then 5 items at successive events, the sort runs at the third and at
  // no later one.
  let isSorted = false
  on('bank', () => {
    if (isSorted || state.videoLoopsBank.length < 2) return
    isSorted = true
    applySavedMediaBankCustomOrder()
  })
}

/** Everything to show or play: above what is open in preview, below the media bank. */
export function mountMediaPane(pane: HTMLElement, editor: HTMLElement): void {
  // The ids in this markup are looked up below and by other modules; shown-items, for one, scrolls
  // videoLoopsGrid. Renaming one here breaks them.
  render(
    html`
      <section class="media-open">
        <div id="mediaPreview">
          <div id="mediaPreviewMonitor"></div>
          <div id="mediaTimeline"></div>
          <div class="toolbar" id="mediaTransport"></div>
        </div>
        <div id="mediaPlaylistPane"></div>
      </section>
      <section class="media-bank">
        <div class="toolbar" id="mediaBankTools"></div>
        <div class="toolbar" id="mediaFoldersBar"></div>
        <div class="card-grid" id="videoLoopsGrid"></div>
        <div id="mediaSelection"></div>
      </section>
    `,
    pane,
  )
  keepDrawn(element('mediaPreviewMonitor'), ['clip', 'playlist', 'preview', 'worship'], previewMonitor)
  keepDrawn(element('mediaTimeline'), 'clip', timeline)
  keepDrawn(element('mediaTransport'), ['clip', 'playlist', 'stream', 'preview', 'worship'], transport)
  // The editor is a separate element with its own render, which has to run before its two
  // containers are looked up.
  render(html`<div id="clipEditor"></div><div id="soundDevices"></div>`, editor)
  keepDrawn(element('clipEditor'), 'clip', clipEditor)
  keepDrawn(element('soundDevices'), 'setup', soundDevices)
  // Not waited for, so the view is mounted without delay while the outputs are still being found.
  void findSoundOutputs()
  mountMediaPlaylist(element('mediaPlaylistPane'))
  showMonitor()
  sortOnce()
  keepDrawn(element('mediaBankTools'), 'bank', bankTools)
  // Listens to more than 'bank', because on two tabs this place holds the bars for the carousel
  // and the live inputs.
  keepDrawn(element('mediaFoldersBar'), ['bank', 'carousel', 'stream'], foldersBar)
  keepDrawn(element('mediaSelection'), 'bank', mediaSelectionBar)
  mountBankGrid(element('videoLoopsGrid'))
}
