import { html, nothing } from 'lit-html'
import { coverTitle, programTitle } from '#live/switcher/program-title'
import { label } from '#ui/controls/label'

/** On a laptop the name needs the room of what the monitor's title and picture say already. */
function withoutSaid(text: string) {
  const [, said, rest] = /^(En Vivo(?: \((?:Video|Imagen|PPT\/PDF)\))?: |En Vivo |Preparado: )(.+)$/.exec(text) ?? []
  return said ? html`<span class="long">${said}</span>${rest}` : text
}

/** The title of a monitor, and what it shows. */
export const monitorCaption = (title: string, text: string, id?: string, cover = '') =>
  html`<b>${label(title)}</b>${cover && html`<b>${cover}</b>`}<span id=${id ?? nothing} title=${text}>${cover && 'debajo: '}${withoutSaid(text)}</span>`

/** Whatever covers the program is named first: the hall sees only that. */
export const programCaption = (title: string, id?: string) => monitorCaption(title, programTitle(), id, coverTitle())
