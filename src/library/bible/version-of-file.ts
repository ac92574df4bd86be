/** What a name or a title contains, and the version that it means; the first one that is found counts. */
const signs = [
  ['NBLA'],
  ['LBLA'],
  ['NTV'],
  ['NVI'],
  ['TLA'],
  ['DHH'],
  ['PDT'],
  ['NBV'],
  ['JBS'],
  ['BTX'],
  ['BLPH'],
  ['BLP'],
  ['RVC'],
  ['RVA'],
  ['RVR95'],
  ['RV1995', 'RVR95'],
  ['RVR1909', 'RVR09'],
  ['1909', 'RVR09'],
  ['SRV', 'RVR09'],
  ['SAGRADA'],
  ['KJV'],
  ['NIV'],
  ['ESV'],
  ['NLT'],
] as const

function codeIn(text: string, signsOfRvr60: readonly string[]): string | undefined {
  const [sign, code = sign] = signs.find(([each]) => text.includes(each)) ?? []
  return code ?? (signsOfRvr60.some((each) => text.includes(each)) ? 'RVR60' : undefined)
}

/** The version that a file's name tells, else the title inside the file; nothing when neither does. */
export function detectBibleVersionFromFilenameOrXml(fileName: string, title = ''): string | undefined {
  const [, letters] = /^(?:Spanish|English|Portuguese)([a-z0-9]{2,8})Bible\.xml$/i.exec(fileName) ?? []
  return (
    codeIn(fileName.toUpperCase(), ['RV', '1960', 'REINA']) ??
    letters?.toUpperCase() ??
    codeIn(title.toUpperCase(), ['RV', 'REINA'])
  )
}
