/** What draws for the graphics interface: a card, the browser itself, or nobody where the interface is missing. */
type Graphics = 'card' | 'browser' | 'none'

let found: Graphics | undefined

function findGraphics(): Graphics {
  const gl = document.createElement('canvas').getContext('webgl')
  if (!gl) return 'none'
  const names = gl.getExtension('WEBGL_debug_renderer_info')
  const renderer = names ? String(gl.getParameter(names.UNMASKED_RENDERER_WEBGL)) : ''
  gl.getExtension('WEBGL_lose_context')?.loseContext()
  return /swiftshader|llvmpipe|basic render/i.test(renderer) ? 'browser' : 'card'
}

export function graphics(): Graphics {
  found ??= findGraphics()
  return found
}

export const hasGraphicsCard = (): boolean => graphics() === 'card'
