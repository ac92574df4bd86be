/** Tells whether an answer still counts. Ask it once the answer is there. */
type Counts = () => boolean

/** Only the newest question's answer counts. Each call is a question, or calls off the one before. */
export function newestOnly(): () => Counts {
  let newest = 0
  return () => {
    const own = ++newest
    return () => own === newest
  }
}

/** Each answer counts unless that of a newer question was there before it: where they keep coming, something is always shown. */
export function newestSoFar(): () => Counts {
  let asked = 0
  let answered = 0
  return () => {
    const own = ++asked
    return () => {
      answered = Math.max(answered, own)
      return own === answered
    }
  }
}
