interface Item {
  id: string
}

export interface Selection {
  /** Also of those that a folder or search hides. */
  ids: Set<string>
  /** Selects with Shift a range and with Ctrl one more. A plain click ends the selection, and answers false. */
  takesClick: (id: string, event: MouseEvent) => boolean
  addShown: () => void
  clear: () => void
  /** Forgets what is gone. */
  keepOnly: (items: readonly Item[]) => void
}

/** Several cards or rows of a list, chosen to be moved or deleted together. */
export function createSelection(shown: () => readonly Item[], onChange: () => void): Selection {
  const ids = new Set<string>()
  /** Where a range begins. */
  let anchor = ''

  const add = (items: readonly Item[]) => {
    for (const { id } of items) ids.add(id)
    onChange()
  }
  const rangeTo = (id: string) => {
    const all = shown()
    const places = [anchor, id].map((end) => all.findIndex((item) => item.id === end))
    return places.includes(-1) ? [{ id }] : all.slice(Math.min(...places), Math.max(...places) + 1)
  }
  const clear = () => {
    if (ids.size === 0) return
    ids.clear()
    onChange()
  }

  return {
    ids,
    takesClick(id, { shiftKey, ctrlKey, metaKey }) {
      if (shiftKey && anchor) {
        add(rangeTo(id))
        return true
      }
      anchor = id
      if (!ctrlKey && !metaKey) {
        clear()
        return false
      }
      if (!ids.delete(id)) ids.add(id)
      onChange()
      return true
    },
    addShown: () => add(shown()),
    clear,
    keepOnly(items) {
      const kept = new Set(items.map(({ id }) => id))
      for (const id of ids) if (!kept.has(id)) ids.delete(id)
    },
  }
}
