/** The marks that Windows sets before what it calls Unicode, and what it is. */
const wideTexts = { '255,254': 'utf-16le', '254,255': 'utf-16be' }

/** The text of a file. What is no UTF-8 comes from older programs for Windows, which kept accents in another way. */
export function decodeText(content: ArrayBuffer | Uint8Array): string {
  const bytes = ArrayBuffer.isView(content) ? content : new Uint8Array(content)
  const wide = wideTexts[bytes.slice(0, 2).join() as keyof typeof wideTexts]
  try {
    return new TextDecoder(wide ?? 'utf-8', { fatal: true }).decode(bytes)
  } catch {
    return new TextDecoder('windows-1252').decode(bytes)
  }
}
