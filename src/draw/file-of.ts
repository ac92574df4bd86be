import { readReply } from '#model/basics/read-reply'

/** Megabytes. */
const LARGEST = 512

/** A file that was read, whole. On a disk with little room, `blob` fails for some of 10 MB. */
export const fileOf = async (reply: Response): Promise<Blob> =>
  new Blob([await readReply(reply, LARGEST)], { type: reply.headers.get('content-type') ?? '' })
