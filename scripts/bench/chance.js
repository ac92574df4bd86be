/*
 * Plays numbered courses in one page, then on a pair of consoles, both against the same server,
 * and prints each fault with its seed and course.
 */
import { faultOf } from '../chance/course.js'
import { openConsoles, playInOnePage, serveConsoles } from '../chance/two-consoles.js'

/** `CHANCE=5000,20,1000` plays 5000 courses in one page and 20 on two consoles, from the thousandth on. */
const [IN_ONE_PAGE = 1000, ON_CONSOLES = 10, FIRST = 1] = (process.env.CHANCE ?? '')
  .split(',')
  .filter(Boolean)
  .map(Number)

export const title = `${IN_ONE_PAGE} + ${ON_CONSOLES} courses in which two operators, a phone and other programs press anything while files still load (goal: the hall ends up as if each file had been there at once)`

export async function measure() {
  const server = await serveConsoles()
  const faults = await playInOnePage(server, FIRST, IN_ONE_PAGE)
  // A 0 in `CHANCE` survives the filter, because the text `0` is truthy, and then no consoles are
  // opened.
  if (ON_CONSOLES > 0) {
    const desk = await openConsoles(server)
    // No fault, one fault or a list of them all flatten into the same array.
    for (let seed = FIRST; seed < FIRST + ON_CONSOLES; seed++)
      faults.push(...[(await faultOf(desk, seed)) ?? []].flat())
    await desk.close()
  }
  await server.close()
  for (const { seed, fault, course } of faults) console.log(`${seed}: ${fault || 'not each time'}\n    ${course}`)
  return { rows: {}, summary: `${faults.length} courses ended otherwise` }
}
