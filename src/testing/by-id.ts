import { type Locator, locators, page } from 'vitest/browser'

declare module 'vitest/browser' {
  interface LocatorSelectors {
    getById(id: string): Locator
  }
}

locators.extend({ getById: (id: string) => `#${id}` })

/** Finds it by its id with each use: the words of a button may change meanwhile. */
export const byId = (id: string): Locator => page.getById(id)
