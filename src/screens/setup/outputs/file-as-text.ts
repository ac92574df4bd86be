// Runs in a worker: a film of some length would hold up the console for seconds.
import { dataAddress } from '#draw/data-address'
import { answerQuestions } from '#library/ask-worker'

answerQuestions(async (file: Blob) => new Blob([await dataAddress(file)]))
