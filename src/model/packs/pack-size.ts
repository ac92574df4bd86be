/** Bytes of a pack with its pictures. */
export const LARGEST_PACK = 256 * 1024 * 1024

/** All of them pass through the console at once. A thousand of the desk's own scenes have a sixth of it. */
export const MOST_VALUES = 500_000

export const TOO_LARGE = 'El pack pasa de 256 MB, el máximo'
export const TOO_MANY = 'El pack trae más de medio millón de datos, el máximo'

/** Whether a JSON text has more values than that; to parse it could take all memory. Threads get this function as text. */
export function hasTooMany(json: Uint8Array, most: number): boolean {
  let count = 0
  for (let at = 0; at < json.length && count <= most; at++) {
    const letter = json[at]
    // A comma, a bracket or a brace
    if (letter === 44 || letter === 91 || letter === 123) count++
  }
  return count > most
}
