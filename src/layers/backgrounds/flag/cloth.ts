/*
 * Draws a flag with WebGL on a canvas outside the page and copies it to the frame's own context.
 * The window keeps one context, set up at the first flag and again after a loss. Mesh and pictures
 * stay on the graphics card between frames and are sent only when they are new, while the uniforms
 * are set for each flag. If the setup fails, the drawing function answers false instead of
 * throwing.
 */
import type { LayerFrame } from '#draw/drawing'
import { countLoad } from '#draw/loads'
import { radians } from '#model/basics/arithmetic'
import { clothMesh, floatsPerVertex, meshSize } from './cloth-mesh'
import { fragmentShader, vertexShader } from './cloth-shaders'

/** The cloth on the graphics interface. All flags of the window share it, one after another. */
interface ClothGL {
  gl: WebGLRenderingContext
  program: WebGLProgram
  /** Columns of the mesh that the buffer holds now. */
  columns: number
  vertexCount: number
  /**
   * Held weakly, so an entry here does not keep a picture in memory.
   */
  textures: WeakMap<TexImageSource, WebGLTexture>
}

function compile(gl: WebGLRenderingContext, type: number, source: string): WebGLShader {
  const shader = gl.createShader(type)
  if (!shader) throw new Error('The graphics interface makes no shader')
  gl.shaderSource(shader, source)
  gl.compileShader(shader)
  if (!gl.getShaderParameter(shader, gl.COMPILE_STATUS)) throw new Error(gl.getShaderInfoLog(shader) ?? '')
  return shader
}

function setUp(gl: WebGLRenderingContext): ClothGL {
  const program = gl.createProgram()
  // Asking for the extension also switches it on, which the shader needs before it is compiled. It
  // is asked for only when the context does not smooth edges itself.
  const softRim = !gl.getContextAttributes()?.antialias && gl.getExtension('OES_standard_derivatives') !== null
  gl.attachShader(program, compile(gl, gl.VERTEX_SHADER, vertexShader))
  gl.attachShader(program, compile(gl, gl.FRAGMENT_SHADER, fragmentShader(softRim)))
  gl.linkProgram(program)
  if (!gl.getProgramParameter(program, gl.LINK_STATUS)) throw new Error(gl.getProgramInfoLog(program) ?? '')
  // Program and buffer stay bound, since this context has no others; later calls rely on that.
  gl.useProgram(program)
  gl.enable(gl.DEPTH_TEST)

  gl.bindBuffer(gl.ARRAY_BUFFER, gl.createBuffer())
  for (const [name, size, offset] of [
    ['knot', 2, 0],
    ['corner', 3, 2],
    ['centre', 2, 5],
  ] as const) {
    const location = gl.getAttribLocation(program, name)
    gl.enableVertexAttribArray(location)
    // Stride and offset count in bytes: 28 a vertex, with the parts at 0, 8 and 20. They follow
    // the order in which the mesh is written.
    gl.vertexAttribPointer(location, size, gl.FLOAT, false, 4 * floatsPerVertex, 4 * offset)
  }
  return { gl, program, columns: 0, vertexCount: 0, textures: new WeakMap() }
}

function trySetUp(gl: WebGLRenderingContext): ClothGL | null {
  try {
    return setUp(gl)
  } catch (error) {
    console.warn('Flags are drawn without the graphics interface:', error)
    return null
  }
}

/**
 * Undefined means not tried yet; null means tried without success, so that not every frame tries
 * again.
 */
let state: ClothGL | null | undefined

/** The cloth of this window, or nothing where the graphics interface does not serve. */
export function getFlagWebGLState(): ClothGL | null {
  if (state !== undefined) return state
  const canvas = document.createElement('canvas')
  const gl = canvas.getContext('webgl')
  state = gl && trySetUp(gl)
  if (gl) {
    // A lost context comes back only to those who ask for it.
    canvas.addEventListener('webglcontextlost', (event) => event.preventDefault())
    canvas.addEventListener('webglcontextrestored', () => {
      // Copies of the canvas stay empty until it gets another size.
      canvas.width = 1
      // Program, buffer and textures are gone with the lost context. The new state starts without
      // columns or textures, so the next flag sends both again.
      state = trySetUp(gl)
      countLoad()
    })
  }
  return state
}

function useMesh(cloth: ClothGL, { columns, rows }: ReturnType<typeof meshSize>): void {
  // Columns alone tell meshes apart, as the rows follow from them. A new state has 0, which no
  // mesh has, so the first one is always sent.
  if (cloth.columns === columns) return
  const { gl } = cloth
  const mesh = clothMesh(columns, rows)
  gl.bufferData(gl.ARRAY_BUFFER, mesh, gl.STATIC_DRAW)
  cloth.columns = columns
  // 32 columns by 20 rows make 3840 vertices, six a cell.
  cloth.vertexCount = mesh.length / floatsPerVertex
}

const isPowerOfTwo = (size: number): boolean => Math.log2(size) % 1 === 0

/**
 * The shader's sampler is never set: it stays at unit 0, which is also the active one here.
 */
function useTexture({ gl, textures }: ClothGL, picture: HTMLCanvasElement | HTMLImageElement): void {
  const known = textures.get(picture)
  // A picture is sent once for each object. What is drawn on the same canvas afterwards does not
  // reach the texture; a changed picture has to come as a new object.
  if (known) {
    gl.bindTexture(gl.TEXTURE_2D, known)
    return
  }
  const texture = gl.createTexture()
  gl.bindTexture(gl.TEXTURE_2D, texture)
  gl.texImage2D(gl.TEXTURE_2D, 0, gl.RGBA, gl.RGBA, gl.UNSIGNED_BYTE, picture)
  // WebGL 1 allows mipmaps and repeating only for sizes that are powers of two. Without the
  // settings below, any other picture would be sampled as black.
  if (isPowerOfTwo(picture.width) && isPowerOfTwo(picture.height)) {
    gl.generateMipmap(gl.TEXTURE_2D)
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MIN_FILTER, gl.LINEAR_MIPMAP_LINEAR)
  } else {
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_WRAP_S, gl.CLAMP_TO_EDGE)
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_WRAP_T, gl.CLAMP_TO_EDGE)
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MIN_FILTER, gl.LINEAR)
  }
  textures.set(picture, texture)
}

/** Draws the cloth with its light; false when the graphics interface is not there, and nothing is drawn. */
export function renderFlagHardwareGPU(frame: LayerFrame, picture: HTMLCanvasElement | HTMLImageElement): boolean {
  const cloth = getFlagWebGLState()
  // Between the loss of a context and its return the state is still there but cannot draw.
  if (!cloth || cloth.gl.isContextLost()) return false

  const { ctx, w, h, layer, time } = frame
  const { gl, program } = cloth
  const { canvas } = gl
  // Setting a size, even the same one, empties the canvas and its buffers, so it is done only on a
  // change.
  if (canvas.width !== w || canvas.height !== h) Object.assign(canvas, { width: w, height: h })
  gl.viewport(0, 0, w, h)
  // The depth has to go too, or the flag drawn before would hide parts of this one.
  gl.clear(gl.COLOR_BUFFER_BIT | gl.DEPTH_BUFFER_BIT)
  useMesh(cloth, meshSize(layer))
  useTexture(cloth, picture)

  // Uniforms keep their values from the last flag, so each is set even where the layer has only
  // the default.
  const set = (name: string, value: number) => gl.uniform1f(gl.getUniformLocation(program, name), value)
  const blown = time * (layer.windSpeed ?? 1.2)
  // The phases stay small, or the waves would jerk after some hours.
  gl.uniform2f(gl.getUniformLocation(program, 'wind'), (2.8 * blown) % (2 * Math.PI), (1.9 * blown) % (2 * Math.PI))
  gl.uniform3f(
    gl.getUniformLocation(program, 'turn'),
    radians(layer.rotX ?? 14),
    radians(layer.rotY ?? -18),
    radians(layer.rotZ ?? 0),
  )
  set('amplitude', (layer.waveHeight ?? 1.15) * 0.22)
  set('aspect', w / Math.max(1, h))
  // Facets are on unless switched off explicitly; the grid below is off unless asked for.
  set('facets', layer.flatPolys === false ? 0 : 1)
  set('gloss', layer.specIntensity ?? 1.05)
  set('shadow', layer.flagShadow ?? 0.65)
  set('brightness', (layer.flagBright ?? 100) / 100)
  set('contrast', (layer.flagContrast ?? 108) / 100)
  set('grid', layer.showGrid ? 1 : 0)

  gl.drawArrays(gl.TRIANGLES, 0, cloth.vertexCount)
  // Has to follow in the same task: the browser may empty the drawing buffer once it has shown or
  // released it.
  ctx.drawImage(canvas, 0, 0)
  return true
}
