const DAMAGED = 'El archivo está dañado o incompleto.'

/** What browsers and libraries say, by the name and text of their errors, in the desk's words. */
const words: readonly [theirs: RegExp, ours: string][] = [
  [/invalid zip data|unexpected EOF|invalid (?:block type|length\/literal|distance)|unknown compression/, DAMAGED],
  [/^(?:InvalidPDF|Format|UnknownError|XRef)\w*: /, DAMAGED],
  [/\bSyntaxError: .*JSON|Unexpected (?:token|end)/, 'No es un archivo JSON válido, o está incompleto.'],
  [/Failed to fetch|fetch failed|NetworkError|network error/, 'No hay conexión.'],
  [/^TimeoutError: /, 'No respondió a tiempo.'],
  [/^(?:NotAllowed|Security)Error: /, 'No hay permiso para usarlo.'],
  [/^(?:NotFound|Overconstrained)Error: /, 'No se encuentra: puede estar desconectado o haber cambiado de lugar.'],
  [/^NotReadableError: /, 'No se puede leer: puede que lo esté usando otro programa.'],
  [/^QuotaExceededError: /, 'No queda lugar en el disco.'],
  [/^EncodingError: /, 'La imagen no se puede abrir.'],
]

/** What went wrong, as the operator reads it. */
export function reasonOf(error: unknown): string {
  const { name, message } = error instanceof Error ? error : { name: 'Error', message: String(error) }
  return words.find(([theirs]) => theirs.test(`${name}: ${message}`))?.[1] ?? message
}
