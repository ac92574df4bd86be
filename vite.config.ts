import { readdirSync } from 'node:fs'
import { resolve } from 'node:path'
import { defineConfig } from 'vite'

const pagesFolder = resolve(import.meta.dirname, 'src/pages')
const pages = readdirSync(pagesFolder)
  .filter((name) => name.endsWith('.html'))
  .map((name) => resolve(pagesFolder, name))

/** `--mode host` bundles the desktop host for Node; every other mode serves or builds the pages. */
export default defineConfig(({ mode }) =>
  mode === 'host'
    ? {
        build: {
          ssr: 'src/host/main.ts',
          outDir: 'dist/host',
          target: 'node20',
          rolldownOptions: { output: { entryFileNames: 'main.js' } },
        },
      }
    : {
        root: pagesFolder,
        base: './',
        build: {
          outDir: resolve(import.meta.dirname, 'dist/pages'),
          emptyOutDir: true,
          target: 'chrome120',
          rolldownOptions: { input: pages },
        },
      },
)
