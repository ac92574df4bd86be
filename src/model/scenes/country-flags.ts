/**
 * Keeps a table of countries as flat records: a layout key, three colours and a colour for the
 * emblem. One helper builds the rows and spreads a colour triple over the three colour fields.
 * France and Italy, for example, both use the layout 'v3' and differ in their colours.
 */
export interface CountryFlag {
  /** ISO 3166. */
  code: string
  name: string
  /** How the flag is laid out; countries share a layout with other colours. */
  type: string
  /**
   * All three colours are filled even where a flag repeats one: Perú has '#d91023' as both `c1`
   * and `c3`.
   */
  c1: string
  c2: string
  c3: string
  /** Colour of the emblem, empty where there is none. */
  emblem: string
}

/**
 * The colours are typed as a tuple of three, so a row with only two does not compile. Leaving out
 * the last argument means no emblem.
 */
const flag = (
  code: string,
  name: string,
  type: string,
  [c1, c2, c3]: [string, string, string],
  emblem = '',
): CountryFlag => ({ code, name, type, c1, c2, c3, emblem })

/** The first one stands in for a code that is not here. */
export const COUNTRIES_FLAGS: readonly CountryFlag[] = [
  flag('AR', 'Argentina', 'h3_sun', ['#74acdf', '#ffffff', '#74acdf'], '#f6b40e'),
  flag('BR', 'Brasil', 'br', ['#009c3b', '#ffdf00', '#002776'], '#ffffff'),
  flag('US', 'Estados Unidos', 'us', ['#b22234', '#ffffff', '#3c3b6e'], '#ffffff'),
  flag('MX', 'México', 'v3_emb', ['#006847', '#ffffff', '#ce1126'], '#8b5a2b'),
  flag('CO', 'Colombia', 'h_co', ['#fcd116', '#003893', '#ce1126']),
  flag('CL', 'Chile', 'cl', ['#ffffff', '#d52b1e', '#0039a6'], '#ffffff'),
  flag('PE', 'Perú', 'v3', ['#d91023', '#ffffff', '#d91023']),
  flag('ES', 'España', 'h_es', ['#aa151b', '#f1bf00', '#aa151b'], '#aa151b'),
  flag('IL', 'Israel', 'il', ['#ffffff', '#0038b8', '#ffffff'], '#0038b8'),
  flag('UY', 'Uruguay', 'uy', ['#ffffff', '#0038a8', '#fcd116'], '#fcd116'),
  flag('VE', 'Venezuela', 'h3_emb', ['#ffcc00', '#00247d', '#cf142b'], '#ffffff'),
  flag('GT', 'Guatemala', 'v3_emb', ['#4997d0', '#ffffff', '#4997d0'], '#6b8e23'),
  flag('CR', 'Costa Rica', 'h_cr', ['#002b7f', '#ffffff', '#ce1126']),
  flag('FR', 'Francia', 'v3', ['#002395', '#ffffff', '#ed2939']),
  flag('IT', 'Italia', 'v3', ['#009246', '#ffffff', '#ce2b37']),
  flag('DE', 'Alemania', 'h3', ['#000000', '#dd0000', '#ffce00']),
  flag('GB', 'Reino Unido', 'uk', ['#012169', '#ffffff', '#c8102e']),
  flag('CA', 'Canadá', 'v3_emb', ['#ff0000', '#ffffff', '#ff0000'], '#ff0000'),
  flag('JP', 'Japón', 'jp', ['#ffffff', '#bc002d', '#ffffff']),
  flag('KR', 'Corea del Sur', 'jp', ['#ffffff', '#cd2e3a', '#0047a0']),
]
