import { html, svg, type TemplateResult } from 'lit-html'
import { encode } from 'uqr'
import { keepLatest } from '#model/basics/keep-latest'

const outlines = new Map<string, { size: number; path: string }>()

/** It takes some milliseconds, and there are ten of them. */
function outlineOf(address: string) {
  const known = outlines.get(address)
  if (known) return known
  const { data, size } = encode(address, { border: 2 })
  const path = data.flatMap((row, y) => row.map((isDark, x) => (isDark ? `M${x} ${y}h1v1h-1z` : ''))).join('')
  const outline = { size, path }
  keepLatest(outlines, address, outline, 20)
  return outline
}

/** An address for the camera of a phone. It is made here: a service on the internet would learn the room's key. */
export function qrCode(address: string): TemplateResult {
  const { size, path } = outlineOf(address)
  return html`
    <svg class="qr" viewBox="0 0 ${size} ${size}" width="140" height="140" role="img" aria-label=${`Código QR de ${address}`}>
      ${svg`<title>Escanear con la cámara del celular</title><path d=${path} />`}
    </svg>
  `
}
