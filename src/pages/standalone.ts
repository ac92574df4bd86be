// Built into one classic script, which stands in a file of its own: no desk, no network and no server is behind it.
import { loadTypeFamilies } from '#draw/load-families'
import { page } from '#draw/page'
import { resetSurface } from '#draw/surface'
import { nothingShown } from '#model/desk/shown-state'
import { SOURCE_ID, type StandaloneSource } from '#model/desk/standalone-source'
import { surfaceSize } from '#outputs/master-size'
import { drawInOutputColour } from '#outputs/output-colour'
import { layerFilterOf } from '#program/program-view'
import { renderSceneToContext } from '#scene/render-scene'

const source: StandaloneSource = JSON.parse(document.getElementById(SOURCE_ID)?.textContent ?? '')
const shown = { ...nothingShown(), ...source }
const canvas = document.querySelector('canvas') as HTMLCanvasElement
const ctx = canvas.getContext('2d', { alpha: false }) as CanvasRenderingContext2D

function drawFrame(now: number): void {
  requestAnimationFrame(drawFrame)
  const [w, h] = surfaceSize(shown)
  resetSurface({ canvas, ctx }, w, h)
  drawInOutputColour(ctx, w, h, source.outputColor, (on) => {
    on.fillStyle = '#000000'
    on.fillRect(0, 0, w, h)
    for (const screen of source.screens) {
      on.save()
      on.beginPath()
      on.rect(screen.x * w, screen.y * h, screen.w * w, screen.h * h)
      on.clip()
      renderSceneToContext(on, w, h, source.scene, now / 1000, { layerFilter: layerFilterOf(screen) })
      on.restore()
    }
  })
}

// Loops stand in elements of their own.
page.mediaAddress = (stored) => document.getElementById(stored)?.textContent ?? stored
loadTypeFamilies()
requestAnimationFrame(drawFrame)
