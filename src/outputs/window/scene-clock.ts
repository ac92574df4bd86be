import { sharedTime } from '#model/basics/chance'

/** Without a host no service goes on until then, so all its windows count from the same morning. */
const MORNING = 5

function thisMorning(): number {
  const sinceMorning = new Date(sharedTime(0))
  sinceMorning.setHours(sinceMorning.getHours() - MORNING)
  return sinceMorning.setHours(MORNING, 0, 0, 0)
}

const start = window.deskClock?.openedAt ?? thisMorning()

/**
 * The time of scenes in seconds, from that of a frame. All windows share it, whenever they were opened: where the
 * pictures of two projectors meet, both show the same moment.
 */
export const sceneSeconds = (now: number): number => (sharedTime(now) - start) / 1000
