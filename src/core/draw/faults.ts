const reported = new Set<string>()

/** Once for each fault: a drawing that fails does so in every frame. */
export function reportFault(text: string, error: unknown): void {
  const fault = `${text} ${error}`
  if (reported.has(fault)) return
  reported.add(fault)
  console.warn(text, error)
}
