import { html, nothing } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { toggleBus } from '#live/screens/buses'
import type { BusGroup } from '#model/screens/output-records'
import { reaches } from '#program/routing'
import { getActiveOutputBusTags } from '#state/bus-tags'
import { state } from '#state/state'
import { pressOnce } from './press-once'

const bars = {
  program: { id: 'programTagBar', name: '🎛 Bus Prog:' },
  overlays: { id: 'overlayTagBar', name: 'Bus:' },
  media: { id: 'mediaPlayerTagBar', name: '🎛 Bus:' },
}

/** With one bus there is nothing to choose. The stream goes by its bus also where no screen has it: muted, it needs a way back. */
function busesToRoute(group: BusGroup): string[] {
  const tags = getActiveOutputBusTags()
  const isStreamLost = !tags.includes('STREAM') && !reaches(state.busRouting, group, 'STREAM')
  return [...(tags.length > 1 ? tags : []), ...(isStreamLost ? ['STREAM'] : [])]
}

/** Which screens this part of the picture reaches, by their buses. Drawn anew with "setup". */
export function busBar(group: BusGroup) {
  const tags = busesToRoute(group)
  if (tags.length === 0) return nothing
  const { id, name } = bars[group]
  return html`
    <span class="bus-bar" id=${id} role="group" aria-label=${name}>
      ${tags.map((tag) => {
        const isOn = reaches(state.busRouting, group, tag)
        return html`
          <button
            class=${classMap({ pill: true, muted: !isOn })}
            title="Enviar ${group.toUpperCase()} a salidas con Bus [${tag}]"
            aria-pressed=${isOn}
            @click=${pressOnce(() => toggleBus(group, tag))}
          >
            ${tag}${isOn ? '' : ': OFF'}
          </button>
        `
      })}
    </span>
  `
}
