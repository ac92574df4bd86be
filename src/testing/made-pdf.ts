interface PdfPage {
  /** In points. */
  size: [width: number, height: number]
  /** What is drawn, in the words of the format; `/Photo Do` puts the picture into a square of one point. */
  drawing: string
  jpeg?: { bytes: Uint8Array; size: [width: number, height: number] }
}

const latin = (text: string) => Uint8Array.from(text, (letter) => letter.charCodeAt(0))

/** A PDF file with these pages. Its font `/F1` is one that every reader has to bring along. */
export function pdfOf(pages: readonly PdfPage[]): Uint8Array<ArrayBuffer> {
  const parts: Uint8Array[] = [latin('%PDF-1.4\n')]
  const starts: number[] = []
  const length = () => parts.reduce((sum, part) => sum + part.length, 0)
  const add = (number: number, entries: string, stream?: Uint8Array) => {
    starts[number] = length()
    const size = stream ? ` /Length ${stream.length}` : ''
    parts.push(latin(`${number} 0 obj\n<< ${entries}${size} >>\n`))
    if (stream) parts.push(latin('stream\n'), stream, latin('\nendstream\n'))
    parts.push(latin('endobj\n'))
  }

  const first = (index: number) => 4 + 3 * index
  add(1, '/Type /Catalog /Pages 2 0 R')
  add(2, `/Type /Pages /Count ${pages.length} /Kids [${pages.map((_, index) => `${first(index)} 0 R`).join(' ')}]`)
  add(3, '/Type /Font /Subtype /Type1 /BaseFont /Helvetica-Bold')
  for (const [index, { size, drawing, jpeg }] of pages.entries()) {
    const number = first(index)
    const resources = `/Font << /F1 3 0 R >> /XObject << /Photo ${number + 2} 0 R >>`
    const page = `/Type /Page /Parent 2 0 R /MediaBox [0 0 ${size.join(' ')}]`
    add(number, `${page} /Resources << ${resources} >> /Contents ${number + 1} 0 R`)
    add(number + 1, '', latin(drawing))
    const [width, height] = jpeg?.size ?? [1, 1]
    const format = `/ColorSpace /DeviceRGB /BitsPerComponent 8${jpeg ? ' /Filter /DCTDecode' : ''}`
    const image = `/Type /XObject /Subtype /Image /Width ${width} /Height ${height} ${format}`
    add(number + 2, image, jpeg?.bytes ?? new Uint8Array(3))
  }

  const end = length()
  const places = starts.slice(1).map((start) => `${String(start).padStart(10, '0')} 00000 n \n`)
  const table = `xref\n0 ${starts.length}\n0000000000 65535 f \n${places.join('')}`
  parts.push(latin(`${table}trailer\n<< /Size ${starts.length} /Root 1 0 R >>\nstartxref\n${end}\n%%EOF`))

  const file = new Uint8Array(length())
  let at = 0
  for (const part of parts) {
    file.set(part, at)
    at += part.length
  }
  return file
}
