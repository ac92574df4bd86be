import { launchesSoFar } from '#live/switcher/off-air'

interface Launch {
  url: string
  number: number
  /** Ends when it is on air, or when it will not come any more. */
  loading: Promise<unknown>
}

let latest: Launch | undefined

/** What still loads for the air, unless the operator has moved on since. */
export const onItsWay = (): Launch | undefined => (latest?.number === launchesSoFar() ? latest : undefined)

export function noteOnItsWay(url: string, loading: Promise<unknown>): void {
  const launch = { url, number: launchesSoFar(), loading }
  latest = launch
  const forget = () => {
    if (latest === launch) latest = undefined
  }
  loading.then(forget, forget)
}
