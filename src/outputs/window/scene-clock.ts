/** No service goes on until then, so all its windows count from the same morning. */
const MORNING = 5

const sinceMorning = new Date(performance.timeOrigin)
sinceMorning.setHours(sinceMorning.getHours() - MORNING)
const morning = sinceMorning.setHours(MORNING, 0, 0, 0)

/**
 * The time of scenes in seconds, from that of a frame. All windows share it, whenever they were opened: where the
 * pictures of two projectors meet, both show the same moment.
 */
export const sceneSeconds = (now: number): number => (performance.timeOrigin + now - morning) / 1000
