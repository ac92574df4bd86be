/*
 * Sends real OSC messages over UDP to a listener on this machine and checks which commands come
 * out. The tests share that listener, on a port the system picks.
 */
import { Client, Message } from 'node-osc'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { createOsc } from './osc'

const command = vi.fn()
const osc = createOsc(command)

beforeAll(() => osc.listen(0))
afterAll(() => osc.close())

const send = (...[address, ...args]: [string, ...ConstructorParameters<typeof Message>[1][]]) =>
  new Promise<void>((resolve) => {
    const client = new Client('127.0.0.1', osc.port())
    client.send(new Message(address, ...args), () => {
      client.close()
      resolve()
    })
  })

// Arguments are ignored, except that a lone zero of any number type is a button let go.
// '/x/close_all_outputs' must not come through either.
test('lighting desks command by the address alone', async () => {
  for (const address of ['/zolvavj/take', '/take', '/x/preset/3/more', '//x//9']) await send(address, 1, 'a')
  await send('/x/close_all_outputs')
  for (const zero of [0, { type: 'float', value: 0 }, { type: 'double', value: 0 }] as const)
    await send('/released', zero)
  // Two arguments are no release, even with a zero first.
  await send('/cue', 0, 1)
  // UDP confirms no arrival, so this last message shows that those before it were handled.
  await send('/last')
  await vi.waitFor(() => expect(command).toHaveBeenLastCalledWith({ cmd: 'last', arg: '' }))
  expect(command.mock.calls.flat()).toEqual([
    { cmd: 'take', arg: '' },
    { cmd: 'take', arg: '' },
    { cmd: 'preset', arg: '3' },
    { cmd: 'x', arg: '9' },
    { cmd: 'cue', arg: '' },
    { cmd: 'last', arg: '' },
  ])
})

test('a port that is taken leaves the one before in use', async () => {
  const other = createOsc(() => {})
  await other.listen(0)
  const before = osc.port()
  await expect(osc.listen(other.port())).rejects.toThrow('EADDRINUSE')
  expect(osc.port()).toBe(before)
  other.close()
})
