import { createSocket, type Socket } from 'node:dgram'
import { or } from '#model/basics/arithmetic'
import type { OscAnswer, OscPacket } from '#model/desk/bridge'

/** A text with at least one NUL after it, filled up to a multiple of four bytes. */
function oscText(text: string): Buffer {
  const bytes = Buffer.from(text)
  return Buffer.concat([bytes, Buffer.alloc(4 - (bytes.length % 4))])
}

const withSlash = (address: string) => (address.startsWith('/') ? address : `/${address}`)

/** An OSC 1.0 message with one text, or with no argument at all. */
export const encodeOscMessage = (address: string, argument?: string | null): Buffer =>
  Buffer.concat([oscText(withSlash(address)), ...(argument ? [oscText(',s'), oscText(argument)] : [oscText(',')])])

const sendAnswer = (error?: Error | null) => ({ ok: !error, error: error?.message ?? null })

export const openOscSocket = () =>
  createSocket('udp4').on('error', (error) => console.error('The OSC socket failed:', error))

export const sendOsc = (socket: Socket, { host, port, address, arg }: OscPacket) =>
  new Promise<OscAnswer>((resolve) => {
    const message = encodeOscMessage(or(address, '/zolva/cue'), String(arg ?? ''))
    socket.send(message, or(Number.parseInt(String(port), 10), 8000), or(host, '127.0.0.1'), (error) =>
      resolve(sendAnswer(error)),
    )
  }).catch(sendAnswer)
