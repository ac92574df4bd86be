/** A file for people to keep or to send, named after what it holds. */
export const jsonFile = (name: string, content: object): File =>
  new File([JSON.stringify(content, null, 2)], `${name.replaceAll(/\s+/g, '_')}.json`, { type: 'application/json' })
