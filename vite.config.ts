import { readdirSync } from 'node:fs'
import { resolve } from 'node:path'
import { defineConfig, type Plugin } from 'vite'
import { ZOLVA_FAVICON_DATA_URL } from './src/core/model/product'

const pagesFolder = resolve(import.meta.dirname, 'src/pages')
const pages = readdirSync(pagesFolder)
  .filter((name) => name.endsWith('.html'))
  .map((name) => resolve(pagesFolder, name))

/** Every page carries the desk's icon in itself. */
const icon: Plugin = {
  name: 'icon',
  transformIndexHtml: () => [{ tag: 'link', attrs: { rel: 'icon', href: ZOLVA_FAVICON_DATA_URL }, injectTo: 'head' }],
}

/** `--mode host` bundles the desktop host for Node; every other mode serves or builds the pages. */
export default defineConfig(({ mode }) =>
  mode === 'host'
    ? {
        build: {
          ssr: true,
          outDir: 'dist/host',
          target: 'node20',
          rolldownOptions: { input: ['src/host/main.ts', 'src/host/emergency-key.ts'] },
        },
      }
    : {
        plugins: [icon],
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
