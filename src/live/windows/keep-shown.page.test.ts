/*
 * Checks what keepShown posts and how often, with a spy on fetch that records each post and
 * answers it at once.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { livePresentationAtStart } from '#model/media/media-records'
import { keepShown } from './keep-shown'

afterEach(() => vi.restoreAllMocks())

/** The host hears what the page sends to it. */
function hearAsHost(hear: (text: string) => void): void {
  const load = window.fetch
  vi.spyOn(window, 'fetch').mockImplementation(async (address, request) => {
    // Without a request it is the page reading a blob address, which needs the real fetch: a
    // failed read would leave the picture's address empty.
    if (!request) return load(address)
    hear(String(request.body))
    return new Response()
  })
}

test('the host gets the newest slide with its picture, whose address would end with the browser', async () => {
  const told: string[] = []
  hearAsHost((text) => told.push(text))
  const slide = (text: string) => {
    const curSlideUrl = URL.createObjectURL(new Blob([text], { type: 'image/jpeg' }))
    return { type: 'PRES_SYNC', state: { ...livePresentationAtStart(), active: true, curSlideUrl } } as const
  }
  keepShown(slide('first'))
  keepShown(slide('second'))
  // Both slides fall into one pause of 200 ms and share a type, so the second replaces the first
  // before anything is posted.
  await vi.waitFor(() => expect(told).toHaveLength(1))
  const [type, message = ''] = told[0]?.split('\n') ?? []
  expect(type).toBe('PRES_SYNC')
  expect(JSON.parse(message).state.curSlideUrl).toBe(`data:image/jpeg;base64,${btoa('second')}`)
})

test('what changes on and on is copied a few times a second', async () => {
  const times: number[] = []
  const change = () => keepShown({ type: 'IMAGE_SYNC', active: false })
  hearAsHost(() => {
    // The next change is there before the copy has arrived.
    if (times.push(performance.now()) < 3) change()
  })
  change()
  await vi.waitFor(() => expect(times).toHaveLength(3), 3000)
  const [first = 0, , third = 0] = times
  // Two pauses of 200 ms lie between the first and the third post; 350 leaves some room for
  // timers.
  expect(third - first).toBeGreaterThan(350)
})
