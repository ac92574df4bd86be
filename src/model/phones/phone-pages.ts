/** The pages that volunteers open, by their names in the address. */
export const phonePages = ['remoto', 'pasador', 'ujieres', 'kids', 'produccion'] as const

export type PhonePage = (typeof phonePages)[number]
