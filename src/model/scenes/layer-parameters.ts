/*
 * Holds the start values of a layer's parameters in one object and derives their type from it, so
 * that value and type cannot drift apart. `Layer` takes both this type and the interface of later
 * parameters as partial: a stored layer may lack any of these fields. What differs is the start,
 * since the later ones have no value here and a reader has to bring its own. The object and its
 * `textItems` array exist once per program; a shallow copy shares that array and its items, so
 * change them by building new ones.
 */
import type { PlacaTextItem } from './text-item'

/**
 * Every parameter of every kind of layer, with the value a new layer gets.
 * A layer keeps all of them whatever its type, so that changing the type loses nothing.
 */
export const layerParameters = {
  // depth of field and video loops
  dofAmt: 0,
  dofFocus: 0.5,
  dofWidth: 0.22,
  dofAngle: 0,
  loopId: '',
  trimIn: 0,
  trimOut: 1,
  videoFit: 'cover',
  tintBlend: 0.6,

  // gradients, stripes, grids, clouds, patterns
  gradType: 'linear',
  gradAngle: 45,
  rampScale: 1,
  rampShift: 1,
  stripeStyle: 'fluted_3d',
  stripeCount: 40,
  stripeThick: 0.94,
  modWave: 'diag_wave',
  modFreq: 2.2,
  modSpeed: 1,
  bevelShine: 0.9,
  gridSymbol: 'dot',
  customGlyph: '+',
  symbolSize: 0.45,
  strokeW: 2.5,
  rampMode: 'radial_wave',
  rampFreq: 1.4,
  rampSpeed: 1,
  waveAmt: 0.35,
  cols: 12,
  rows: 7,
  cloudCover: 0.58,
  cloudSoftness: 0.75,
  cloudScale: 1.4,
  windAngle: -35,
  patPreset: 'hexagons',
  patTile: 2.5,
  patDrift: 0.4,
  autoRotSpeed: 0,
  noiseSpeed: 0,

  // rooms and relief
  roomDepth: 0.5,
  wallThickness: 0.05,
  cornerAO: 0.55,
  corridorSteps: 14,
  lightAngle: 35,
  autoRotateLight: true,
  showBackWall: true,
  reliefStyle: 'stepped_arches',
  reliefDepth: 1,
  grainAmt: 0,
  ringCount: 14,
  centerX: 0.5,
  centerY: 0.92,

  // bands and columns
  bands: 7,
  bandSpacing: 1,
  wallDepth: 34,
  wallStyle: 'wave',
  pillarCount: 22,
  pillarWidth: 0.85,
  pillarHeight: 0.9,
  panelCount: 14,
  colWidth: 0.88,
  colGap: 6,
  colHeight: 0.9,
  randHeight: 0.25,
  folds: 16,
  foldSpacing: 1,
  foldThickness: 1.2,
  waveAmp: 55,
  warpDistort: 1.2,
  randOpacity: 0.35,
  randWidth: 0.35,

  // meshes, curtains, torus, light
  surfaceStyle: 'low_poly',
  meshCols: 96,
  waveHeight: 1.15,
  specIntensity: 0.95,
  wireframe: false,
  curtainStyle: 'classic',
  barHeight: 1,
  groupWave: 0.5,
  density: 48,
  barWidth: 0.85,
  barSpacing: 1,
  radialSegs: 36,
  depthRings: 22,
  tunnelCurve: 0.78,
  grungeAmt: 0.35,
  colorTint: 0,
  rotSpeed: 0,
  travelSpeed: 1.1,
  rayMode: 'curved',
  rayCount: 28,
  coreSize: 0.28,
  raySpread: 0.65,
  rayLength: 1.1,
  warpAmt: 0.45,
  flowStyle: 'orbs',
  orbCount: 6,
  flowSpread: 1.1,

  // flags
  countryCode: 'AR',
  windSpeed: 1.2,
  flagShadow: 0.65,
  flagBright: 100,
  flagContrast: 108,
  polyCols: 32,
  flatPolys: true,
  rotX: 16,
  rotY: -22,
  rotZ: -4,

  // 3D shapes
  shapeType: 'cross',
  maskFillMode: 'extrude3d',
  capFaces: true,
  extrudeDepth: 45,
  autoSpin3d: true,
  size: 250,
  tubeWidth: 8,
  godRayLen: 1.15,
  godRayInt: 1.1,

  // line and particle generators
  curveAmt: 0.7,
  freq: 1.2,
  waveTwist: 0.3,
  streakCount: 22,
  thickness: 14,
  tunnelMode: 'perspective',
  shape: 'arch',
  count: 16,
  cornerRadius: 0.45,
  tubeGlow: 0.5,
  twistStep: 0,
  lineWidth: 8,
  spacing: 1,
  randScale: 0.4,
  waveCount: 24,
  vectors: 120,
  lineOpacity: 1,
  blockStyle: 'liquid',
  scanNoise: 0.45,
  gap: 6,
  particleRound: 0.75,
  gridWave: 0.45,
  bevelScale: 0.9,
  particleMode: 'travel',
  spawnRate: 40,
  starSize: 5,
  windForce: 0.8,
  dotSize: 8,
  lifeTime: 4.5,
  lifeRamp: 0.3,
  starfallMode: 'perspective_floor',
  floorSpread: 1.2,
  bendAngle: 45,
  bendStart: 0.55,
  trailScale: 1,

  // moving text
  paragraph: 'HOY HA NACIDO UN SALVADOR · CRISTO EL SEÑOR · LUCAS 2:11 · ',
  textMode: 'roll',
  wordOpacityRand: 0.35,
  wordScaleRand: 0.25,
  innerHole: 0.26,
  openArchBase: false,
  text: 'JESÚS',
  style: 'hero',
  font: 'Syne',
  tracking: 6,
  wallPhrase:
    'PRINCE OF PEACE · LAMB OF GOD · WONDERFUL COUNSELOR · DELIVERER · EL SHADDAI · KING OF KINGS · REDEEMER · ',
  wallRows: 16,
  lensPinch: 0.68,
  stencilContrast: 0.88,
  spotRadius: 0.65,
  txtShadowBlur: 0,
  txtShadowDist: 0,
  txtStrokeW: 0,
  txtBgOp: 0,

  // text plates
  showQr: false,
  blockBoxEnabled: false,
  blockBoxMode: 'fit_text',
  blockBoxColor: '#090c14',
  blockBoxOp: 0.82,
  blockBoxPad: 24,
  blockBoxRadius: 16,
  blockBorderW: 2,
  blockBorderColor: '#38bdf8',
  blockBorderOp: 0.9,
  blockBorderGlow: 12,
  textItems: [
    {
      id: 'ti_1',
      isClock: false,
      text: '¡BIENVENIDOS A CASA!',
      font: 'Syne',
      size: 64,
      color: '#ffffff',
      x: 0,
      y: -40,
      anim: 'breathe',
      fillEnabled: true,
      strokeW: 0,
      strokeColor: '#000000',
      shadowBlur: 12,
      shadowDist: 4,
      shadowColor: '#000000',
      bgOpacity: 0,
      bgColor: '#000000',
      bgPad: 18,
      bgRadius: 12,
    },
    {
      id: 'ti_2',
      isClock: false,
      text: 'NOS ALEGRA TENERTE HOY CON NOSOTROS',
      font: 'Inter',
      size: 22,
      color: '#93c5fd',
      x: 0,
      y: 35,
      anim: 'none',
      fillEnabled: true,
      strokeW: 0,
      strokeColor: '#000000',
      shadowBlur: 8,
      shadowDist: 2,
      shadowColor: '#000000',
      bgOpacity: 0,
      bgColor: '#000000',
      bgPad: 14,
      bgRadius: 8,
    },
  ] as PlacaTextItem[],

  // kept with the layer, drawn by nothing
  meshRows: 56,
  roomStyle: 'pillars_steps',
  shadowIntensity: 0.75,
  triTeeth: 6,
  triAmp: 0.25,
  triSpeed: 0.5,
  txtShadowColor: '#000000',
  txtStrokeColor: '#ffffff',
  txtBgColor: '#000000',
  txtBgRound: 18,
}

/**
 * Taken from the values without `as const`, so the literals widen: `videoFit` is any string and
 * `gradAngle` any number, and the compiler does not catch a misspelt mode. The cast on `textItems`
 * matters here, because without it the items would be typed by the two samples alone, with no room
 * for optional fields such as `clockSec`. A key added above becomes a field of `Layer` at once; a
 * renamed one keeps its old name in layers already stored.
 */
export type LayerParameters = typeof layerParameters

/** Parameters that a new layer does not carry; the drawing has its own value until somebody sets one. */
export interface LaterLayerParameters {
  /**
   * Separate from `loopId`, which a new layer does carry, as an empty string.
   */
  loopUrl: string
  thumbDataUrl: string
  /**
   * A new layer has `patPreset`, `patTile` and `patDrift` but none of the `pat` fields from here
   * on. Absent therefore differs from 0: a fallback other than 0 has to be applied with `??`,
   * since `||` would also replace a 0 that somebody set.
   */
  patRotX: number
  patRotY: number
  patRotZ: number
  patPosZ: number
  patVignette: number
  roomShape: string
  showGrid: boolean
  /**
   * The meeting pack puts the logo here, in its small or its large form, on a layer of type
   * `mod_png`.
   */
  pngDataUrl: string
  patternDataUrl: string
  flagDataUrl: string
  waveWarp: number
  rollAngle: number
  blockAnim: string
  /**
   * Written together with `blockBoxColor` and `blockBorderColor` when an overlay takes a palette.
   * It is also read the other way: an overlay with fewer than four colours gets this one as the
   * second of its palette, or '#1e293b' if it is empty or absent.
   */
  blockBoxColor2: string
  blockBoxGrad: boolean
  blockBoxGradAngle: number
  blockBoxShadow: number
  blockDecor: string
  /**
   * The box and the handles of a layer are reckoned from `posX`, `posY`, `scale` and the crops.
   * Neither these two offsets nor `blockScale` enter there, so setting them leaves that box where
   * it was.
   */
  blockOffX: number
  blockOffY: number
  blockScale: number
  imgRadius: number
  imgScale: number
  imgSide: string
  imgWhiteFrame: boolean
  /**
   * Independent of the switch `showQr`: the pack's offering plate turns that on without setting
   * this field.
   */
  qrDataUrl: string
}
