/** A code of capitals, digits, "_" and "-", whatever was typed or found in a file. */
export const cleanVersionCode = (code: string): string => code.toUpperCase().replace(/[^A-Z0-9_-]/g, '') || 'RVR60'
