import { afterEach, vi } from 'vitest'

/** A page test that fails halfway leaves the next one no clock that stands still. */
afterEach(() => void vi.useRealTimers())
