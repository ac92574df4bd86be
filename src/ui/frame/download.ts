import { showStatusHint } from '#state/status-hint'

/** Gives the operator a file to keep, and tells where: the browser's own word about it lies half outside of the window. */
export function download(file: File): void {
  const link = document.createElement('a')
  link.href = URL.createObjectURL(file)
  link.download = file.name
  link.click()
  showStatusHint(`💾 "${file.name}" se guarda en tu carpeta de Descargas.`)
  // The browser reads it after the click.
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000)
}
