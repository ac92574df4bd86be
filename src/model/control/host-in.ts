/** The name or number in an address, which may lack its scheme; nothing when it can't be read. */
export const hostIn = (address: string): string | undefined =>
  URL.parse(/^\w+:\/\//.test(address) ? address : `http://${address}`)?.hostname
