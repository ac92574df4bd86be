import type { Drawing } from '#core/draw/drawing'
import type { LayerType } from '#core/model/layer'
import { auroraPillars } from './backgrounds/aurora-pillars'
import { checkerTunnel } from './backgrounds/checker-tunnel'
import { clouds } from './backgrounds/clouds'
import { concentricRelief } from './backgrounds/concentric-relief'
import { curtains } from './backgrounds/curtains'
import { exaltedColumns } from './backgrounds/exalted-columns'
import { flagMesh } from './backgrounds/flag-mesh'
import { flowingLight } from './backgrounds/flowing-light'
import { gradient } from './backgrounds/gradient'
import { oceanMesh } from './backgrounds/ocean-mesh'
import { pattern } from './backgrounds/pattern'
import { resonanceFolds } from './backgrounds/resonance-folds'
import { room } from './backgrounds/room'
import { stripes } from './backgrounds/stripes'
import { sunbeam } from './backgrounds/sunbeam'
import { symbolGrid } from './backgrounds/symbol-grid'
import { topographicCut } from './backgrounds/topographic-cut'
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
