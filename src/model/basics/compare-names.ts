/** Orders names as people count: Slide2 comes before Slide10. */
export const { compare: compareNames } = new Intl.Collator(undefined, { numeric: true, sensitivity: 'base' })
