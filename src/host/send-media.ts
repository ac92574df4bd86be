import type { ReadStream } from 'node:fs'
import type { IncomingMessage, ServerResponse } from 'node:http'
import { basename, dirname } from 'node:path'
import send from 'send'

/** A browser opens six connections to one server, and a player keeps one for as long as it plays. */
const LONG_ANSWERS = 3
/** What a player takes in even while it is paused. */
const SHORT_ANSWER = 2 ** 20

let longAnswers = 0

/** Players ask for all that follows. With many of them the next ones get a piece and ask again, or a seventh, and every page with it, would wait forever. */
function answerPlayer({ headers }: IncomingMessage, response: ServerResponse): void {
  const [, from, to] = /^bytes=(\d+)-(\d*)$/.exec(headers.range ?? '') ?? []
  if (!from) return
  // The browser would write a copy of the video to the disk.
  response.setHeader('cache-control', 'no-store')
  if (longAnswers < LONG_ANSWERS) {
    longAnswers++
    response.on('close', () => longAnswers--)
  } else {
    headers.range = `bytes=${from}-${Math.min(Number(to || Infinity), Number(from) + SHORT_ANSWER - 1)}`
  }
}

/** Sends a picture, a sound or a video, or the part of it that a player asks for. */
export function sendMedia(request: IncomingMessage, response: ServerResponse, file: string): void {
  answerPlayer(request, response)
  // A picture may hold scripts, which would run if it were opened as a page.
  response.setHeader('content-security-policy', "sandbox; default-src 'none'; style-src 'unsafe-inline'")
  // A player that is cut off asks again; one that hears nothing more would wait forever.
  send(request, encodeURIComponent(basename(file)), { root: dirname(file), dotfiles: 'allow' })
    .on('stream', (content: ReadStream) => {
      content.on('end', () => {
        // The file shrank meanwhile.
        if (content.bytesRead < Number(response.getHeader('content-length'))) response.destroy()
      })
    })
    .on('error', ({ status, headers }) => {
      if (response.headersSent) response.destroy()
      else response.writeHead(status, headers).end()
    })
    .pipe(response)
}
