import type { PresentationDeck } from '#model/media/media-records'

interface News {
  id: string
  isDeleted: boolean
}

const otherConsole = new BroadcastChannel('zolvavj_decks')

/** Tells the other console what has become of a deck, once the disk has it. Answers whether it has. */
export async function tellOtherConsole(id: string, isKept: Promise<boolean>, isDeleted = false): Promise<boolean> {
  const hasIt = await isKept
  if (hasIt) otherConsole.postMessage({ id, isDeleted } satisfies News)
  return hasIt
}

export const hearOtherConsole = (listener: (news: News) => void): void =>
  otherConsole.addEventListener('message', ({ data }: MessageEvent<News>) => listener(data))

type Follower = (before: PresentationDeck | undefined, now: PresentationDeck | undefined) => void

const followers: Follower[] = []

/** Hears what the other console has changed of a deck; one without a `now` is deleted. */
export const onDeckFromThere = (follower: Follower): void => void followers.push(follower)

export const followDeckFromThere: Follower = (...decks) => {
  for (const follow of followers) follow(...decks)
}
