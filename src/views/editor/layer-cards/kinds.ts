import type { LayerType } from '#model/scenes/layer'
import { auroraPillars } from './backgrounds/aurora-pillars'
import { checkerTunnel } from './backgrounds/checker-tunnel'
import { clouds } from './backgrounds/clouds'
import { concentricRelief } from './backgrounds/concentric-relief'
import { curtains } from './backgrounds/curtains'
import { exaltedColumns } from './backgrounds/exalted-columns'
import { flag } from './backgrounds/flag'
import { flowingLight } from './backgrounds/flowing-light'
import { gradient } from './backgrounds/gradient'
import { ocean } from './backgrounds/ocean'
import { pattern } from './backgrounds/pattern'
import { resonanceFolds } from './backgrounds/resonance-folds'
import { room } from './backgrounds/room'
import { stripes } from './backgrounds/stripes'
import { sunbeam } from './backgrounds/sunbeam'
import { symbolGrid } from './backgrounds/symbol-grid'
import { topographicCut } from './backgrounds/topographic-cut'
import { blocks } from './generators/blocks'
import { dots } from './generators/dots'
import { horizon } from './generators/horizon'
import { kineticWord } from './generators/kinetic-word'
import { paragraph } from './generators/paragraph'
import { starfall } from './generators/starfall'
import { stars } from './generators/stars'
import { tunnel } from './generators/tunnel'
import { videoLoop } from './generators/video-loop'
import { waves } from './generators/waves'
import type { KindControls } from './kind-controls'
import { colour } from './layer-rows'
import { textPlate } from './plates/text-plate'
import { picture } from './shapes/picture'
import { shape } from './shapes/shape'

/** What can be set in each kind of layer beside what all have. */
export const kinds: Record<LayerType, KindControls> = {
  bg_solid: { title: '', rows: [colour('Color Fondo Pleno', 'customColor', '#000000')] },
  bg_ocean_mesh: ocean,
  bg_makeroom: room,
  bg_gradient: gradient,
  bg_stripes: stripes,
  bg_clouds: clouds,
  bg_topocut: topographicCut,
  bg_aurora: auroraPillars,
  bg_exalted: exaltedColumns,
  bg_resonance: resonanceFolds,
  bg_pattern: pattern,
  bg_torus_checker: checkerTunnel,
  bg_concentric_relief: concentricRelief,
  bg_sunbeam: sunbeam,
  bg_flowing: flowingLight,
  bg_curtains: curtains,
  bg_flag_mesh: flag,
  bg_dot_grid: symbolGrid,
  gen_stars: stars,
  gen_blocks: blocks,
  gen_dots: dots,
  gen_paragraph: paragraph,
  gen_horizon: horizon,
  gen_starfall: starfall,
  gen_tunnel: tunnel,
  gen_waves: waves,
  gen_jesus: kineticWord,
  gen_videoloop: videoLoop,
  mod_shape: shape,
  mod_png: picture,
  placa_text: textPlate,
}
