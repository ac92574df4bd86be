type Step = (isClosing: boolean) => unknown

const steps: Step[] = []

/** The page is not closed or loaded anew before this is done, or has had its time. */
export const beforeLeaving = (step: Step): void => void steps.push(step)

// The host calls it.
Object.assign(globalThis, { saveAll: (isClosing: boolean) => Promise.allSettled(steps.map((step) => step(isClosing))) })
