/*
 * Checks that a connected camera brings back the playlist entry that has its name, while an entry
 * with another name stays offline. No device is needed: the browser's camera request is answered
 * with a canvas stream.
 */
import { expect, test, vi } from 'vitest'
import { isMediaAssetOffline } from '#library/media/offline'
import type { MediaFileEntry } from '#model/media/media-records'
import { pressedHere } from '#state/press'
import { state } from '#state/state'
import { connectLiveCameraOrNdiSource } from './connect'

async function openCamera(): Promise<MediaStream> {
  const canvas = document.createElement('canvas')
  canvas.getContext('2d')
  const stream = canvas.captureStream()
  // A track's label is read-only, so an own property is laid over it. Connecting names the new
  // item after this label.
  for (const track of stream.getTracks()) Object.defineProperty(track, 'label', { value: 'Cámara del púlpito' })
  return stream
}

const prepared = (name: string): MediaFileEntry => ({ id: name, name, url: `live://${name}`, mediaType: 'live' })

test('a camera that is connected again shows what was prepared with it before the restart', async () => {
  vi.spyOn(navigator.mediaDevices, 'getUserMedia').mockImplementation(openCamera)
  state.eventVideosPlaylist = [prepared('Cámara del púlpito'), prepared('Otra')]
  void connectLiveCameraOrNdiSource(pressedHere())
  await vi.waitFor(() => expect(state.eventVideosPlaylist.map(isMediaAssetOffline)).toEqual([false, true]))
})
