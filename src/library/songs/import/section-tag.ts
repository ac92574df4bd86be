type Rule = readonly [name: RegExp, tag: (name: string) => string]

const rules: readonly Rule[] = [
  [/^INTRO/, () => 'INTRO'],
  [/^(?:INSTRUMENTA|INTERLUDE)/, () => 'INSTRUMENTAL'],
  [/^(?:OUTRO|FINAL|FIN$|END$)/, () => 'FINAL'],
  [/^(?:CHORUS|CORO)/, (name) => name.replace(/^CHORUS/, 'CORO')],
  [/^PRE[\s-]*(?:CHORUS|CORO)/, () => 'PRE-CORO'],
  [/^VERS[EO]/, (name) => name.replace(/^VERSE/, 'VERSO')],
  [/^(?:BRIDGE|PUENTE)/, (name) => name.replace(/^BRIDGE/, 'PUENTE')],
]

/** The tag for what another program calls a section: "Chorus 2:" is "CORO 2". */
export function normalizeHolyricsSectionTag(rawDesc: string, fallbackTag: string): string {
  const name = rawDesc.trim().toUpperCase().replace(/:$/, '').trim()
  if (!name || name === '.' || name === '-') return fallbackTag
  const rule = rules.find(([pattern]) => pattern.test(name))
  return rule ? rule[1](name) : name.slice(0, 24)
}
