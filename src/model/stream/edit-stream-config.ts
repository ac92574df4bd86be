import { setStreamBugCornerPreset, setStreamPipCornerPreset } from './stream-corners'
import type { StreamOutputConfig } from './stream-records'

/** The settings with what was changed by hand, and what follows: a thing in a corner keeps to it at any size, and leaves it when it is moved. */
export function editStreamConfig(
  config: Readonly<StreamOutputConfig>,
  changes: Partial<StreamOutputConfig>,
): StreamOutputConfig {
  const edited = { ...config, ...changes }
  const changesOne = (...fields: (keyof StreamOutputConfig)[]) => fields.some((field) => field in changes)
  if (changesOne('bugX', 'bugY')) return { ...edited, bugCorner: 'free' }
  if (changesOne('bugScale', 'safeBugMarginX', 'safeBugMarginY')) {
    return setStreamBugCornerPreset(edited, edited.bugCorner)
  }
  if (changesOne('presPipX', 'presPipY')) return { ...edited, presPipCorner: 'free' }
  if (changesOne('presPipScale')) return setStreamPipCornerPreset(edited, edited.presPipCorner)
  return edited
}
