import type { Drawing } from '#draw/drawing'
import type { LayerType } from '#model/scenes/layer'
import { checkerTunnel } from './backgrounds/checker-tunnel'
import { clouds } from './backgrounds/clouds'
import { flagMesh } from './backgrounds/flag/flag-mesh'
import { gradient } from './backgrounds/gradient'
import { flowingLight } from './backgrounds/light/flowing-light'
import { sunbeam } from './backgrounds/light/sunbeam'
import { pattern } from './backgrounds/pattern'
import { concentricRelief } from './backgrounds/relief/concentric-relief'
import { room } from './backgrounds/rooms/room'
import { auroraPillars } from './backgrounds/rows/aurora-pillars'
import { curtains } from './backgrounds/rows/curtains'
import { exaltedColumns } from './backgrounds/rows/exalted-columns'
import { resonanceFolds } from './backgrounds/rows/resonance-folds'
import { topographicCut } from './backgrounds/rows/topographic-cut'
import { oceanMesh } from './backgrounds/sea/ocean-mesh'
import { stripes } from './backgrounds/stripes'
import { symbolGrid } from './backgrounds/symbol-grid'
import { videoLoop } from './backgrounds/video-loop'
import { blocks } from './generators/blocks'
import { dots } from './generators/dots'
import { horizon } from './generators/horizon'
import { kineticWord } from './generators/kinetic-word'
import { paragraph } from './generators/paragraph'
import { starfall } from './generators/starfall'
import { stars } from './generators/stars'
import { tunnel } from './generators/tunnel'
import { waves } from './generators/waves'
import { textPlate } from './plates/text-plate'
import { picture } from './shapes/picture'
import { shape } from './shapes/shape'

/** How each kind of layer is drawn. The solid base is filled where the scene is put together. */
export const drawings: Record<Exclude<LayerType, 'bg_solid'>, Drawing> = {
  bg_ocean_mesh: oceanMesh,
  bg_flag_mesh: flagMesh,
  bg_makeroom: room,
  bg_topocut: topographicCut,
  bg_aurora: auroraPillars,
  bg_exalted: exaltedColumns,
  bg_pattern: pattern,
  bg_resonance: resonanceFolds,
  bg_curtains: curtains,
  bg_gradient: gradient,
  bg_stripes: stripes,
  bg_dot_grid: symbolGrid,
  bg_clouds: clouds,
  bg_torus_checker: checkerTunnel,
  bg_sunbeam: sunbeam,
  bg_flowing: flowingLight,
  bg_concentric_relief: concentricRelief,
  gen_videoloop: videoLoop,

  gen_horizon: horizon,
  gen_tunnel: tunnel,
  gen_waves: waves,
  gen_blocks: blocks,
  gen_stars: stars,
  gen_dots: dots,
  gen_starfall: starfall,
  gen_paragraph: paragraph,
  gen_jesus: kineticWord,

  mod_shape: shape,
  mod_png: picture,

  placa_text: textPlate,
}
