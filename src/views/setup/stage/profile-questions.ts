/*
 * Asks the operator before displays and tags are added, renamed or deleted. Each function waits
 * for the dialog and then calls the stage actions; an empty answer or a refusal leaves everything
 * as it was.
 */
import { addProfile, deleteProfile, editProfile } from '#live/stage/profiles'
import { addTag, deleteTag } from '#live/stage/tags'
import { state } from '#state/state'
import { askToDelete } from '#ui/dialogs/messages'
import { askForName } from '#ui/dialogs/prompt'
import { chooseProfile } from './chosen'

export async function askForNewProfile(): Promise<void> {
  const question = 'Nombre para la nueva Salida Secundaria (ej: Prompter Orador, Pantalla Hall, Retorno Batería):'
  const name = await askForName(question, 'Prompter Orador')
  // Adding returns the new key, so the editor turns to the new display at once.
  if (name) chooseProfile(addProfile(name))
}

export async function askForProfileName(key: string): Promise<void> {
  const name = await askForName('Nuevo nombre para esta Salida:', state.secondaryOutputsConfig[key]?.name ?? '')
  if (name) editProfile(key, { name })
}

export async function askToDeleteProfile(key: string): Promise<void> {
  const { name } = state.secondaryOutputsConfig[key] ?? {}
  // The choice needs no reset: chosenProfile falls back to the first display when its key is gone.
  if (await askToDelete(`¿Eliminar definitivamente la salida secundaria "${name}"?`)) deleteProfile(key)
}

export async function askForNewTag(): Promise<void> {
  const name = await askForName('Nombre del nuevo #TAG (ej: BAJO, BATERIA, TRADUCCION):', 'TRADUCCION')
  if (name) addTag(name)
}

export async function askToDeleteTag(code: string): Promise<void> {
  if (await askToDelete(`¿Eliminar el tag personalizado "#${code}"?`)) deleteTag(code)
}
