// One sender that went wrong, for some seconds: "osc" or "http", a port, commands a second, seconds.
import { createSocket } from 'node:dgram'
import { Agent, request } from 'node:http'

const [kind, port, rate, seconds] = process.argv.slice(2)
const COMMANDS = ['take', 'preset_1', 'overlay_0', 'blackout', 'slide_next', 'logo', 'preset_2']

const socket = createSocket('udp4')
const agent = new Agent({ keepAlive: true, maxSockets: 50 })
let underWay = 0

/** @type {Record<string, (command: string) => void>} */
const ways = {
  osc: (command) => socket.send(`/desk/${command}\0`, Number(port), '127.0.0.1'),
  http(command) {
    if (underWay > 500) return
    underWay++
    request({ agent, port, path: `/api/${command}` }, (response) => response.resume().on('end', () => underWay--))
      .on('error', () => underWay--)
      .end()
  },
}

const begin = performance.now()
let sent = 0
const clock = setInterval(() => {
  const elapsed = (performance.now() - begin) / 1000
  if (elapsed > Number(seconds)) {
    clearInterval(clock)
    process.exit()
  }
  for (; sent < elapsed * Number(rate); sent++) ways[String(kind)]?.(String(COMMANDS[sent % COMMANDS.length]))
}, 2)
