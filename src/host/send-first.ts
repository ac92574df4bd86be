/*
 * Tries the folders in their order, calling itself with those that remain, until one has the file
 * or `otherwise` answers.
 */
import type { IncomingMessage, ServerResponse } from 'node:http'
import send from 'send'

interface Wanted {
  path: string
  folders: readonly string[]
  options?: send.SendOptions
  otherwise: () => void
}

/** Sends a file from the first folder that has it. */
export function sendFirst(
  request: IncomingMessage,
  response: ServerResponse,
  { path, folders, options, otherwise }: Wanted,
): void {
  const [root, ...others] = folders
  if (!root) {
    otherwise()
    return
  }
  const next = () => sendFirst(request, response, { path, folders: others, options, otherwise })
  // With listeners for both events `send` writes no answer itself, so the next folder can.
  send(request, path, { ...options, root })
    .on('error', next)
    .on('directory', next)
    .pipe(response)
}
