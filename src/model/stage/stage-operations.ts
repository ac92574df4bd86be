/*
 * Makes the next stage record for the message and its quick tags, and joins these steps with those
 * of the timer and the running order into one object. The steps here write nothing in place: they
 * spread the given record into a new one. Adding a blank tag or showing an unknown one returns the
 * given record itself.
 */
import { chance, newId } from '#model/basics/chance'
import { rundownOperations } from './rundown-operations'
import type { StageControlState, StageMessageState } from './stage-records'
import { timerOperations } from './timer-operations'

type Before = Readonly<StageControlState>

const editStage = (before: Before, changes: Partial<StageControlState>): StageControlState => ({
  ...before,
  ...changes,
})

/**
 * Merges one level deeper than editStage, which would replace the whole message and lose the
 * fields that are not named.
 */
const editStageMessage = (before: Before, changes: Partial<StageMessageState>): StageControlState => ({
  ...before,
  message: { ...before.message, ...changes },
})

/** Without `visible` it changes sides. */
const toggleStageMessage = (before: Before, visible = !before.message.visible): StageControlState =>
  editStageMessage(before, { visible, ...(visible && { shownAt: chance.monotonic() }) })

/** The message as it stands becomes one that a press shows. */
function addQuickTag(before: Before): StageControlState {
  const { text, colorKey, quickTags } = before.message
  // A text of spaces alone would make a button with nothing on it.
  if (!text.trim()) return before
  const tag = { id: newId('qt'), text: text.trim(), color: colorKey || 'amber' }
  return editStageMessage(before, { quickTags: [...quickTags, tag] })
}

function showQuickTag(before: Before, id: string): StageControlState {
  const tag = before.message.quickTags.find((each) => each.id === id)
  if (!tag) return before
  // The explicit true matters: without it, a press while a message is already visible would hide
  // it. Each press also sets shownAt anew.
  return toggleStageMessage(editStageMessage(before, { text: tag.text, colorKey: tag.color || 'amber' }), true)
}

const deleteQuickTag = (before: Before, id: string): StageControlState =>
  editStageMessage(before, { quickTags: before.message.quickTags.filter((tag) => tag.id !== id) })

/** What can be done with what the platform sees: each takes the record and answers the next one. */
export const stageOperations = {
  ...timerOperations,
  ...rundownOperations,
  editStage,
  editStageMessage,
  toggleStageMessage,
  addQuickTag,
  showQuickTag,
  deleteQuickTag,
}
