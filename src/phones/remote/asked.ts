import { newId } from '#model/basics/chance'
import type { PhoneCommands } from '#model/phones/phone-commands'
import type { RemoteSnapshot } from '#model/phones/remote-snapshot'
import type { Desk } from '../shared/desk'

type Switch = {
  [Name in keyof PhoneCommands]: 'tap' extends keyof PhoneCommands[Name] ? Name : never
}[keyof PhoneCommands]

interface Asked {
  tap: string
  /** What the desk will tell then; nothing where only the desk can know. */
  value: unknown
  at: number
}

/** What this phone has asked for and not heard back yet: it shows that, and the next tap goes on from there. */
export function rememberAsked({ tap: send, patience }: Pick<Desk, 'tap' | 'patience'>, draw: () => void) {
  const asked = new Map<string, Asked>()
  let answered: readonly string[] = []

  const isWaiting = ({ tap, at }: Asked) => !answered.includes(tap) && performance.now() - at < patience
  const launches = () => [...asked].filter(([key]) => /^(media|setlist)_trigger/.test(key))

  return {
    hear({ answeredTaps = [] }: RemoteSnapshot): void {
      answered = answeredTaps
    },
    /** How something is by now, by what the desk has told of it. */
    now<Value>(cmd: Switch, told: Value, id = ''): Value {
      const last = asked.get(cmd + id)
      return last && isWaiting(last) ? (last.value as Value) : told
    },
    /** Whether media were launched or taken off that the desk has not told of yet. */
    isMediaChanging: () => launches().some(([, launch]) => isWaiting(launch)),
    /** What still loads will not come: all is taken off. */
    callOffMedia(): void {
      for (const [key] of launches()) asked.delete(key)
      draw()
    },
    /** Asks the desk to make it so. */
    async turn<Name extends Switch>(cmd: Name, args: PhoneCommands[Name], value?: boolean, id = ''): Promise<void> {
      const own = { tap: newId('tap'), value, at: performance.now() }
      asked.set(cmd + id, own)
      draw()
      const isSent = await send(cmd, { ...args, tap: own.tap })
      if (isSent || asked.get(cmd + id) !== own) return
      asked.delete(cmd + id)
      draw()
    },
  }
}

export type AskedHere = ReturnType<typeof rememberAsked>
