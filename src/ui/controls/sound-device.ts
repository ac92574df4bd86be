/*
 * Builds a labelled select for the sound output that a given use has stored in state. The field is
 * looked up through soundFields, the entries come from soundOutputs.list, and a new choice goes to
 * chooseSoundOutput. The short name is worked out from the same field and list.
 */
import { html, type TemplateResult } from 'lit-html'
import { chooseSoundOutput, type SoundFor, soundFields, soundOutputs } from '#live/captures/sound-outputs'
import { state } from '#state/state'
import { label } from './label'
import { select } from './select'

/** Where sound goes. A device that is not there keeps its place, and says so. */
export function soundDevice(id: string, text: string, soundFor: SoundFor): TemplateResult {
  const chosen = state[soundFields[soundFor]]
  // An empty id is the system default, so it doesn't count as missing. With "a" stored and only
  // "b" listed, "a" is appended under the warning text.
  const isMissing = chosen !== '' && !soundOutputs.list.some(({ deviceId }) => deviceId === chosen)
  const options = [
    ['', 'Por defecto del sistema'] as const,
    ...soundOutputs.list.map(
      (device, index) => [device.deviceId, device.label || `Salida de Audio #${index + 1}`] as const,
    ),
    ...(isMissing ? [[chosen, '⚠ No está conectada'] as const] : []),
  ]
  return html`
    <label class="sound-device">
      <span>${label(text)}</span>
      ${select({ id, options, chosen, choose: (device) => chooseSoundOutput(soundFor, device) })}
    </label>
  `
}

/** The chosen device in a few words. */
export const soundDeviceName = (soundFor: SoundFor): string => {
  const chosen = state[soundFields[soundFor]]
  if (!chosen) return 'Sistema'
  return soundOutputs.list.find(({ deviceId }) => deviceId === chosen)?.label || '⚠ No está conectada'
}
