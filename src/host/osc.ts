import { createSocket, type Socket } from 'node:dgram'
import { once } from 'node:events'
import { or } from '#model/basics/arithmetic'
import { commandInOscAddress } from '#model/control/command-path'
import type { ExternalCommandMessage, OscAnswer, OscPacket } from '#model/desk/bridge'
import { isForHostAlone } from './read-command'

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

const openOscSocket = () => createSocket('udp4').on('error', (error) => console.error('The OSC socket failed:', error))

export const sendOsc = (socket: Socket, { host, port, address, arg }: OscPacket) =>
  new Promise<OscAnswer>((resolve) => {
    const message = encodeOscMessage(or(address, '/zolva/cue'), String(arg ?? ''))
    socket.send(message, or(Number.parseInt(String(port), 10), 8000), or(host, '127.0.0.1'), (error) =>
      resolve(sendAnswer(error)),
    )
  }).catch(sendAnswer)

/** The bytes of each kind of number. */
const numbers: Partial<Record<string, number>> = { i: 4, f: 4, h: 8, d: 8 }

const endOfText = (datagram: Buffer, start: number) => {
  const end = datagram.indexOf(0, start)
  return end < 0 ? datagram.length : end
}

/** A button that is let go sends the number 0 and nothing else. */
function isRelease(datagram: Buffer): boolean {
  const types = (endOfText(datagram, 0) & ~3) + 4
  const length = numbers[datagram.toString('latin1', types + 1, endOfText(datagram, types))]
  const value = datagram.subarray(types + 4)
  return length !== undefined && value.length === length && value.every((byte) => byte === 0)
}

/** The command of a message: its address says it all. Bundles hold none. */
function commandIn(datagram: Buffer): ExternalCommandMessage | undefined {
  const address = datagram.toString('utf8', 0, endOfText(datagram, 0))
  return address.startsWith('/') && !isRelease(datagram) ? commandInOscAddress(address) : undefined
}

/** Sends OSC messages, and hears those of lighting desks and pads. */
export function createOsc(command: (message: ExternalCommandMessage) => unknown) {
  const sender = openOscSocket()
  let listener: Socket | undefined

  return {
    send: (packet: OscPacket) => sendOsc(sender, packet),
    port: () => listener?.address().port ?? 0,
    /** Hears on this port from now on; on the one before, where this one is taken. */
    async listen(port: number): Promise<void> {
      if (port && port === listener?.address().port) return
      const next = createSocket('udp4')
      try {
        await once(next.bind(port, '0.0.0.0'), 'listening')
      } catch (error) {
        next.close()
        throw error
      }
      next.on('error', (error) => console.error('The OSC listener failed:', error))
      next.on('message', (datagram) => {
        const message = commandIn(datagram)
        if (message && !isForHostAlone(message.cmd)) command(message)
      })
      listener?.close()
      listener = next
    },
    close(): void {
      sender.close()
      listener?.close()
    },
  }
}

export type Osc = ReturnType<typeof createOsc>
