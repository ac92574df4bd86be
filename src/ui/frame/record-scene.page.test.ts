/*
 * Records a scene of one red layer for real and plays the result, then checks that an error from
 * the recorder reaches the caller.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { createBaseSolidLayer } from '#model/scenes/layer-factory'
import { recordSceneVideo } from './record-scene'

afterEach(() => vi.restoreAllMocks())

const scene = { id: 's', name: '', layers: [createBaseSolidLayer('#ff0000')] }

test('a scene becomes a clip that plays', async () => {
  const files: File[] = []
  // The clip is caught where it is turned into an object URL, and the silenced click keeps the
  // browser from downloading it.
  vi.spyOn(URL, 'createObjectURL').mockImplementation((file) => {
    files.push(file as File)
    return 'blob:nowhere'
  })
  vi.spyOn(HTMLAnchorElement.prototype, 'click').mockImplementation(() => {})
  await recordSceneVideo(scene, 500, 'Fondo_10s.webm')
  // The player below needs a real object URL, so the mocks must go first.
  vi.restoreAllMocks()
  const [clip] = files as [File]
  expect(clip.name).toBe('Fondo_10s.webm')

  const player = Object.assign(document.createElement('video'), { muted: true, src: URL.createObjectURL(clip) })
  await new Promise((resolve, reject) => {
    player.onloadeddata = resolve
    player.onerror = reject
  })
  expect([player.videoWidth, player.videoHeight]).toEqual([1280, 720])
})

test('a browser that cannot film says so', async () => {
  // The constructor itself throws, and the promise must reject with that same error.
  vi.stubGlobal(
    'MediaRecorder',
    class {
      constructor() {
        throw new DOMException('No VP9 here', 'NotSupportedError')
      }
    },
  )
  await expect(recordSceneVideo(scene, 500, 'x.webm')).rejects.toThrow('No VP9 here')
  // Restoring mocks does not bring back a stubbed global, so this is done apart.
  vi.unstubAllGlobals()
})
