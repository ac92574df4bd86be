import { uniqueStamp } from '#model/basics/chance'
import { readStreamConfig } from '#model/stream/read-stream-config'
import type { PipTemplate } from '#model/stream/stream-records'
import { raise } from '#state/hub'
import { save } from '#state/save'
import { state } from '#state/state'
import { rememberStreamSettings, setStreamSettings } from './stream-settings'

export function setPipTemplates(templates: PipTemplate[]): Promise<boolean> {
  state.streamPipTemplates = templates
  raise('stream')
  return save('streamPipTemplates')
}

/** Those that the desk brings stay. */
export const isOwnTemplate = ({ id }: PipTemplate): boolean => !id.startsWith('ptpl_')

/** Puts the small window where the template has it, also one that names a corner and stands beside it. */
export function applyPipTemplate(template: Readonly<PipTemplate>): void {
  const { id, corner, scale, x, y, radius, borderW, borderColor } = template
  // It may come from a file.
  const place = readStreamConfig(
    {
      presPipCorner: corner || 'free',
      presPipScale: scale || 0.42,
      presPipX: x ?? 74,
      presPipY: y ?? 28,
      presPipRadius: radius ?? 16,
      presPipBorderW: borderW ?? 2.5,
      presPipBorderColor: borderColor || '#38bdf8',
    },
    state.streamOutputConfig,
  )
  setStreamSettings({ ...place, activePipTemplateId: id, studioPreviewSampleMode: 'pip' })
}

/** Keeps the small window as it stands under this name. */
export function savePipTemplate(name: string): void {
  const config = state.streamOutputConfig
  const template: PipTemplate = {
    id: `pip_usr_${uniqueStamp()}`,
    name: `🖼 ${name}`,
    corner: config.presPipCorner,
    scale: config.presPipScale,
    x: config.presPipX,
    y: config.presPipY,
    radius: config.presPipRadius,
    borderW: config.presPipBorderW,
    borderColor: config.presPipBorderColor,
  }
  setPipTemplates([...state.streamPipTemplates, template])
  setStreamSettings({ activePipTemplateId: template.id })
}

/** The window stays where it is. */
export function deletePipTemplate(id: string): void {
  setPipTemplates(state.streamPipTemplates.filter((template) => template.id !== id))
  if (state.streamOutputConfig.activePipTemplateId === id) rememberStreamSettings({ activePipTemplateId: '' })
}
