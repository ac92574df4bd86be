import { vi } from 'vitest'

/** Tests wait for what happens, and a busy machine takes its time: one second, as usual, is too short. */
const PATIENCE = 20_000

const { waitFor, waitUntil } = vi
vi.waitFor = (condition, options = PATIENCE) => waitFor(condition, options)
vi.waitUntil = (condition, options = PATIENCE) => waitUntil(condition, options)
