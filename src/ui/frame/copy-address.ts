import type { Topic } from '#model/desk/topics'
import { raise } from '#state/hub'
import { zolvaPromptModal } from '#ui/dialogs/prompt'

/** What was copied a moment ago, with the timers that end the moment. */
const copied = new Map<string, number>()

export const isCopied = (key: string): boolean => copied.has(key)

/** Copies an address and says so for a moment, to whoever draws with this topic. Where the browser refuses, the operator can do it by hand. */
export async function copyAddress(key: string, address: string, topic: Topic, milliseconds: number): Promise<void> {
  try {
    await navigator.clipboard.writeText(address)
  } catch {
    zolvaPromptModal('Copiá este enlace:', address)
    return
  }
  clearTimeout(copied.get(key))
  const forget = () => {
    copied.delete(key)
    raise(topic)
  }
  copied.set(key, window.setTimeout(forget, milliseconds))
  raise(topic)
}
