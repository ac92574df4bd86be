import { formatNoticeTpl } from '#model/notices/notice-text'

/** A call as the hall reads it. Where a template has no place for the value, that follows at its end. */
export function filledCall(template: string, typed: string): string {
  const value = typed.trim().toUpperCase()
  const hasPlace = /\{x\}/i.test(template)
  return value && !hasPlace ? `${template} ${value}` : formatNoticeTpl(template, value, template)
}
