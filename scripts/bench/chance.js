import { courseOf, inWords, play, shrink } from '../chance/course.js'
import { openConsoles, serveConsoles } from '../chance/two-consoles.js'

/** `CHANCE=200,1000` plays 200 courses from the thousandth on. */
const [COURSES = 40, FIRST = 1] = (process.env.CHANCE ?? '').split(',').filter(Boolean).map(Number)
const DESKS = 3

export const title = `${COURSES} courses in which two operators, a phone and other programs press anything while files still load (goal: the hall ends up as if each file had been there at once)`

export async function measure() {
  const server = await serveConsoles()
  /** @type {Record<string, object>} */
  const rows = {}
  let next = FIRST
  async function playSome() {
    const consoles = await openConsoles(server)
    while (next < FIRST + COURSES) {
      const seed = next++
      const course = courseOf(seed)
      if (!(await play(consoles, course)).fault) continue
      const least = await shrink(consoles, course)
      const { fault } = await play(consoles, least)
      rows[seed] = { fault, course: inWords(least) }
      console.log(`${seed}: ${fault || 'only once'}\n    ${inWords(least)}`)
    }
    await consoles.close()
  }
  await Promise.all(Array.from({ length: DESKS }, playSome))
  await server.close()
  return { rows: {}, summary: `${Object.keys(rows).length} of ${COURSES} courses ended otherwise` }
}
