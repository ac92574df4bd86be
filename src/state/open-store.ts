import { chance } from '#model/chance'
import { openDatabase } from './database'
import { raise } from './hub'
import { mergeTexts } from './merge-texts'

/** A text, or a function that makes it when it is written; nothing removes the key. */
export type Value = string | undefined | (() => string | undefined)

type ChangeListener = (keys: string[], elsewhere: boolean) => void

export interface Store {
  text: (key: string) => string | undefined
  /** Sets values and answers, once they are written, whether all of them were kept. */
  write: (values: Record<string, Value>) => Promise<boolean>
  remove: (...keys: string[]) => Promise<boolean>
  /** Tells which keys have new values, and whether another window of the program wrote them. */
  onChange: (listener: ChangeListener) => void
  /** Writes what was set so far and nothing more, until the page is loaded again. */
  holdWrites: () => Promise<void>
  /** What the operator should know when values are not kept. The topic "storage" tells when it changes. */
  readonly trouble: string
}

const notKept =
  'No se pudieron guardar los últimos cambios: puede que el disco esté lleno. Podés seguir trabajando. Liberá espacio antes de cerrar el programa y se guardan solos.'
const partlyRead =
  'Una parte de lo guardado está dañada en el disco y no se pudo leer. Lo demás está completo y se sigue guardando.'
const notRead =
  'No se pudieron leer los datos guardados. Cerrá el programa y volvé a abrirlo. Hasta entonces no se guarda nada, para no pisar lo que ya tenías.'

/** A slider may set a large library at every step: no more than a tenth of the time goes into writing. */
const restPerWrite = 9
const retryAfter = 30_000

const textOf = (value: Value) => (typeof value === 'function' ? value() : value)

/** Reads all values into memory. Windows that open the same store take over each other's writes. */
export async function openStore(name: string): Promise<Store> {
  const database = openDatabase(name)
  const windows = new BroadcastChannel(name)
  const listeners: ChangeListener[] = []
  /** What the database holds, and what is newer than that. */
  const kept = new Map<string, string>()
  const due = new Map<string, Value>()
  let answers: ((refused: Set<string>) => void)[] = []
  const reading = database.readAll()
  let turn: Promise<unknown> = reading
  let timer: ReturnType<typeof setTimeout> | undefined
  let isWriting = false
  let restUntil = 0
  let isHeld = false
  /** Since another window was heard: it may write what is not known here. */
  let isShared = false
  let damage = ''
  let trouble = ''

  function setTrouble(text: string): void {
    if (text === trouble) return
    trouble = text
    raise('storage')
  }

  function tell(keys: string[], elsewhere: boolean): void {
    if (keys.length > 0) for (const listener of listeners) listener(keys, elsewhere)
  }

  const newest = (key: string) => (due.has(key) ? textOf(due.get(key)) : kept.get(key))

  function keep(key: string, text: string | undefined): void {
    if (text === undefined) kept.delete(key)
    else kept.set(key, text)
  }

  function takeChanges(refused = new Set<string>()): Map<string, string | undefined> {
    const changes = new Map<string, string | undefined>()
    for (const [key, value] of due) {
      try {
        const text = textOf(value)
        due.set(key, text)
        // While a write is under way, the database may get something newer than what is known here.
        if (text !== kept.get(key) || isWriting) changes.set(key, text)
        else due.delete(key)
      } catch (error) {
        console.error(`${key} cannot be stored:`, error)
        refused.add(key)
      }
    }
    return changes
  }

  /** Reading what other windows wrote and writing go one after the other. */
  function inTurn(task: () => Promise<void>): void {
    turn = turn.then(task).catch((error) => console.error('The store failed:', error))
  }

  function writeIn(milliseconds: number): void {
    clearTimeout(timer)
    timer = setTimeout(() => inTurn(writeDue), milliseconds)
  }

  async function writeDue(): Promise<void> {
    clearTimeout(timer)
    const start = chance.monotonic()
    const waiting = answers
    answers = []
    const refused = new Set<string>()
    const changes = takeChanges(refused)
    const merged = new Map<string, string | undefined>()
    const merge = (key: string, current: string | undefined) => {
      const text = mergeTexts(kept.get(key), current, changes.get(key))
      if (text !== changes.get(key)) merged.set(key, text)
      return text
    }
    isWriting = true
    const failed = await database.write(changes, isShared && !isHeld ? merge : undefined)
    isWriting = false

    for (const key of failed) refused.add(key)
    const written = [...changes.keys()].filter((key) => !failed.has(key))
    for (const key of written) {
      if (due.get(key) === changes.get(key)) due.delete(key)
      keep(key, changes.get(key))
      if (merged.has(key)) takeIn(key, merged.get(key))
    }
    for (const answer of waiting) answer(refused)
    if (written.length > 0) windows.postMessage(written)
    const end = chance.monotonic()
    restUntil = end + restPerWrite * (end - start)
    if (answers.length > 0) writeIn(restUntil - end)
    else if (refused.size > 0) writeIn(retryAfter)
    setTrouble(refused.size > 0 ? notKept : damage)
    tell(written, false)
    tell([...merged.keys()], true)
  }

  /** Another window's text; what is newer here goes together with it. */
  function takeIn(key: string, text: string | undefined): void {
    if (due.has(key)) due.set(key, mergeTexts(kept.get(key), text, newest(key)))
    keep(key, text)
  }

  async function takeOver(keys: string[]): Promise<void> {
    const texts = await database.read(keys)
    const changed = keys.filter((key) => texts.get(key) !== kept.get(key))
    for (const key of changed) takeIn(key, texts.get(key))
    tell(changed, true)
  }

  async function write(values: Record<string, Value>): Promise<boolean> {
    if (isHeld) return false
    const keys = Object.keys(values)
    for (const key of keys) due.set(key, values[key])
    if (!isWriting) writeIn(restUntil - chance.monotonic())
    const refused = await new Promise<Set<string>>((answer) => answers.push(answer))
    return !keys.some((key) => refused.has(key))
  }

  const greetOthers = () => windows.postMessage([])
  windows.onmessage = ({ data }: MessageEvent<string[]>) => {
    if (!isShared) greetOthers()
    isShared = true
    inTurn(() => takeOver(data))
  }
  greetOthers()
  try {
    for (const [key, text] of await reading) {
      keep(key, text)
      if (text === undefined) damage = partlyRead
    }
    setTrouble(damage)
    for (const leaving of ['beforeunload', 'visibilitychange', 'pagehide'])
      addEventListener(leaving, () => database.writeAtOnce(takeChanges()))
    // Unless it agrees to this, the browser may throw everything away when the disk runs full.
    navigator.storage?.persist()
  } catch {
    windows.close()
    isHeld = true
    setTrouble(notRead)
  }

  return {
    text: newest,
    write,
    remove: (...keys) => write(Object.fromEntries(keys.map((key) => [key, undefined]))),
    onChange: (listener) => listeners.push(listener),
    async holdWrites() {
      inTurn(writeDue)
      isHeld = true
      await turn
    },
    get trouble() {
      return trouble
    },
  }
}
