import { actions } from '#state/actions'

/** The main console has this lock until it is closed or breaks down. */
const LOCK = 'main console'

export const holdMainConsole = (): void => void navigator.locks?.request(LOCK, () => new Promise(() => {}))

/** In the second console: tells whoever pressed when nobody is there to do it. */
export async function tellWhenAlone(): Promise<void> {
  const { held } = (await navigator.locks?.query()) ?? {}
  if (!held || held.some(({ name }) => name === LOCK)) return
  actions.showAlert?.('La ventana de control principal no está abierta: lo que hagas acá no llega a las pantallas.')
}
