import { isRecord } from '#model/basics/plain-data'
import { formLike, inForm } from '#model/basics/sound'
import { DEFAULT_STREAM_OUTPUT_CONFIG, type StreamOutputConfig } from './stream-records'

const form = formLike(DEFAULT_STREAM_OUTPUT_CONFIG)

/** What the store or a file tells of the stream, over what holds until then. One wrong value would take texts or the logo off it. */
export const readStreamConfig = (given: unknown, before: Readonly<StreamOutputConfig>): StreamOutputConfig => ({
  ...before,
  ...(isRecord(given) && inForm(given, form)),
})
