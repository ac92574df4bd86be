import { relay } from '#model/control/control-records'

/** Phones in a private window keep nothing, and work all the same. */
function kept(key: string): string | null {
  try {
    return localStorage.getItem(key)
  } catch {
    return null
  }
}

function keep(key: string, token: string): void {
  try {
    localStorage.setItem(key, token)
  } catch {}
}

/** The key of the church's room: from the page's address, else as this phone has kept it. */
export function roomToken(storedAs: string) {
  const given = new URLSearchParams(location.search).get('token')
  if (given) keep(storedAs, given)
  let token = given || kept(storedAs) || relay.roomToken

  return {
    get value() {
      return token
    },
    /** Asks for another one, and answers whether it was given. */
    change(question: string, leastLetters = 1): boolean {
      const typed = prompt(question, token)?.trim() ?? ''
      if (typed.length < leastLetters) return false
      token = typed
      keep(storedAs, token)
      return true
    },
  }
}
