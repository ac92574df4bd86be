import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { type BuildEnvironment, createBuilder } from 'vite'
import type { TestProject } from 'vitest/node'

declare module 'vitest' {
  interface ProvidedContext {
    /** The pages as they are delivered, for all tests of the whole desk. */
    pagesFolder: string
  }
}

export default async function buildPages(project: TestProject) {
  const outDir = mkdtempSync(join(tmpdir(), 'zolva-pages-'))
  const builder = await createBuilder({
    mode: 'pages',
    logLevel: 'error',
    build: { outDir },
    environments: { standalone: { build: { outDir } }, companionBridge: { build: { outDir } } },
  })
  // One after the other: the first one empties the folder.
  for (const name of ['client', 'standalone', 'companionBridge']) {
    await builder.build(builder.environments[name] as BuildEnvironment)
  }
  project.provide('pagesFolder', outDir)
  return () => rmSync(outDir, { recursive: true, maxRetries: 5 })
}
