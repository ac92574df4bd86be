// Runs in a worker: a film of some length would hold up the console for seconds.
import { answerQuestions } from '#draw/ask-worker'
import { dataAddress } from '#draw/data-address'

answerQuestions(async (file: Blob) => new Blob([await dataAddress(file)]))
