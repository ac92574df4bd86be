let isThere: boolean | undefined

function findCard(): boolean {
  const gl = document.createElement('canvas').getContext('webgl')
  const names = gl?.getExtension('WEBGL_debug_renderer_info')
  const renderer = names ? String(gl?.getParameter(names.UNMASKED_RENDERER_WEBGL)) : ''
  gl?.getExtension('WEBGL_lose_context')?.loseContext()
  return gl !== null && !/swiftshader|llvmpipe|basic render/i.test(renderer)
}

/** Whether this machine has a graphics card; without one the browser itself does its work. */
export function hasGraphicsCard(): boolean {
  isThere ??= findCard()
  return isThere
}
