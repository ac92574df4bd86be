/** Who the church is. Its stored profile holds more than what is read here. */
export interface MinistryInfo {
  churchName: string
}

export const ministryAtStart = (): MinistryInfo => ({ churchName: 'ZOLVA · MINISTERIO DE ADORACIÓN' })
