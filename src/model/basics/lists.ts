interface Entry {
  id: string
}

/** The list with an entry at the place of another: behind it when it comes from further up, else before it. */
export function movedTo<E extends Entry>(list: E[], id: string, targetId?: string): E[] {
  const [from, to] = [id, targetId].map((each) => list.findIndex((entry) => entry.id === each)) as [number, number]
  const moved = list[from]
  return moved && to >= 0 && from !== to ? list.toSpliced(from, 1).toSpliced(to, 0, moved) : list
}

/** The list with an entry moved by so many places; it stays at either end. */
export const movedBy = <E extends Entry>(list: E[], id: string, places: number): E[] =>
  movedTo(list, id, list[list.findIndex((entry) => entry.id === id) + places]?.id)
