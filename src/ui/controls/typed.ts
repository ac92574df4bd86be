import { noChange } from 'lit-html'
import { Directive, directive, type PropertyPart } from 'lit-html/directive.js'

type Field = HTMLInputElement | HTMLTextAreaElement

class Typed extends Directive {
  private value = ''
  private isWaiting = false

  render(_value: string) {
    return noChange
  }

  override update({ element }: PropertyPart, [value]: [string]) {
    const field = element as Field
    this.value = value
    if (document.activeElement !== field) this.show(field)
    else if (!this.isWaiting) {
      this.isWaiting = true
      field.addEventListener('blur', () => this.show(field), { once: true })
    }
    return noChange
  }

  private show(field: Field): void {
    this.isWaiting = false
    if (field.value !== this.value) field.value = this.value
  }
}

/** For `.value`: what somebody types stays under their hands, and the field shows what came of it when it is left. */
export const typed = directive(Typed)

/** For an event of a field: hands on what stands in it. */
export const textTo =
  (take: (text: string) => void) =>
  ({ target }: Event): void =>
    take((target as HTMLInputElement).value)
