/*
 * Two slides sent in quick succession must reach the host as one request, carrying the second
 * picture as a data address.
 */
import { expect, test, vi } from 'vitest'
import { livePresentationAtStart } from '#model/media-records'
import { keepShown } from './keep-shown'

test('the host gets the newest slide with its picture, whose address would end with the browser', async () => {
  const told: string[] = []
  const load = window.fetch
  vi.spyOn(window, 'fetch').mockImplementation(async (address, request) => {
    // Calls without options go to the real `fetch`, which can read blob addresses; those with
    // options are recorded.
    if (!request) return load(address)
    told.push(String(request.body))
    return new Response()
  })
  const slide = (text: string) => {
    const curSlideUrl = URL.createObjectURL(new Blob([text], { type: 'image/jpeg' }))
    return { type: 'PRES_SYNC', state: { ...livePresentationAtStart(), active: true, curSlideUrl } } as const
  }
  keepShown(slide('first'))
  keepShown(slide('second'))
  await vi.waitFor(() => expect(told).toHaveLength(1))
  // The body holds the type, a line break, then the message as JSON.
  const [type, message = ''] = told[0]?.split('\n') ?? []
  expect(type).toBe('PRES_SYNC')
  expect(JSON.parse(message).state.curSlideUrl).toBe(`data:image/jpeg;base64,${btoa('second')}`)
})
