// A worker, named like the store that it works for.
import { openDatabase } from './database'

openDatabase(self.name)
  .writeTexts()
  .finally(() => {
    postMessage('done')
    close()
  })
