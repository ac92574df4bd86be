import { readdirSync, readFileSync } from 'node:fs'
import { resolve } from 'node:path'
import send from 'send'
import { defineConfig, type Plugin } from 'vite'
import { ZOLVA_FAVICON_DATA_URL } from './src/model/basics/product.ts'

const here = (path: string) => resolve(import.meta.dirname, path)
const pagesFolder = here('src/pages')
const pages = readdirSync(pagesFolder).filter((name) => name.endsWith('.html'))

/** Every page carries the desk's icon in itself, and no browser offers to translate it. */
const head: Plugin = {
  name: 'head',
  transformIndexHtml: () => [
    { tag: 'link', attrs: { rel: 'icon', href: ZOLVA_FAVICON_DATA_URL }, injectTo: 'head' },
    { tag: 'meta', attrs: { name: 'google', content: 'notranslate' }, injectTo: 'head' },
  ],
}

const pdfReader = here('node_modules/pdfjs-dist')

/** The PDF reader fetches these by their names, below /pdf. */
export const pdfFiles: Plugin = {
  name: 'pdf-files',
  applyToEnvironment: ({ name }) => name === 'client',
  configureServer: ({ middlewares }) => {
    middlewares.use('/pdf', (request, response) => {
      send(request, request.url ?? '', { root: pdfReader }).pipe(response)
    })
  },
  generateBundle() {
    for (const folder of ['cmaps', 'standard_fonts', 'wasm', 'iccs']) {
      for (const name of readdirSync(resolve(pdfReader, folder))) {
        const source = readFileSync(resolve(pdfReader, folder, name))
        this.emitFile({ type: 'asset', fileName: `pdf/${folder}/${name}`, source })
      }
    }
  },
}

/** Whoever builds an installer sets what stands in it. */
const oauthConfig: Plugin = {
  name: 'oauth-config',
  applyToEnvironment: ({ name }) => name === 'host',
  generateBundle() {
    const source = readFileSync(here('src/host/drive/oauth-config.json'))
    this.emitFile({ type: 'asset', fileName: 'oauth-config.json', source })
  },
}

/** The pages for the browser, the scripts for pages without a desk and for desks without a host, and the host for Node. */
export default defineConfig({
  plugins: [head, pdfFiles, oauthConfig],
  root: pagesFolder,
  base: './',
  // The pages come from the same machine: a large file costs them nothing.
  build: {
    outDir: here('dist/pages'),
    emptyOutDir: true,
    target: 'chrome120',
    chunkSizeWarningLimit: 4000,
    rolldownOptions: { checks: { pluginTimings: false } },
  },
  builder: {},
  environments: {
    client: {
      build: { rolldownOptions: { input: pages.map((name) => resolve(pagesFolder, name)) } },
    },
    standalone: {
      consumer: 'client',
      // A plain script has no address of its own.
      define: { 'import.meta.url': 'location.href' },
      build: {
        outDir: here('dist/pages'),
        emptyOutDir: false,
        target: 'chrome120',
        rolldownOptions: {
          input: here('src/pages/standalone.ts'),
          output: { format: 'iife', entryFileNames: 'standalone.js' },
        },
      },
    },
    companionBridge: {
      consumer: 'server',
      build: {
        outDir: here('dist/pages'),
        emptyOutDir: false,
        target: 'node20',
        minify: false,
        rolldownOptions: {
          input: here('src/host/companion-bridge.ts'),
          output: { format: 'cjs', entryFileNames: 'companion-bridge.js' },
        },
      },
    },
    relay: {
      consumer: 'server',
      build: {
        outDir: here('dist/relay'),
        target: 'node20',
        rolldownOptions: { input: here('src/relay/main.ts') },
      },
    },
    host: {
      consumer: 'server',
      build: {
        outDir: here('dist/host'),
        target: 'node20',
        rolldownOptions: { input: [here('src/host/main.ts'), here('src/host/emergency-key.ts')] },
      },
    },
  },
})
