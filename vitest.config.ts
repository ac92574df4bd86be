import { playwright } from '@vitest/browser-playwright'
import type { Plugin } from 'vite'
import { defineConfig } from 'vitest/config'
import { findBrowser } from './src/host/find-browser.js'
import { pdfFiles } from './vite.config.ts'

/** Some tests build the desk and start browsers; drawing is slow without a graphics card. */
const patience = { testTimeout: 60_000, hookTimeout: 60_000, expect: { poll: { timeout: 20_000 } } }

/** Records of the state are replaced, never written into: here whoever does fails. */
const frozenState: Plugin = {
  name: 'frozen-state',
  transform: (code, id) =>
    id.endsWith('/src/state/state.ts')
      ? `${code}\nimport { freezeState } from '#testing/frozen-state'\nfreezeState(state)`
      : undefined,
}

const watched: Record<string, string> = {
  'notices/notices': 'drawMainScreenLiveNotices',
  'slide-text/live-slide': 'renderLiveWorshipSlide',
  'slide-text/slide-text': 'drawSlideTextWithTheme',
  'stream/pip-test-card': 'drawPipBroadcastTestCard',
}

/** Tests see what these draw. `vi.mock` holds up a page's requests for it, and now and then a page waits for ever. */
const watchedDrawings: Plugin = {
  name: 'watched-drawings',
  transform(code, id) {
    const [, file = ''] = /\/src\/program\/(.+)\.ts$/.exec(id) ?? []
    const name = watched[file]
    return name && `${code}\nimport { vi } from 'vitest'\n${name} = vi.fn(${name})`
  },
}

/** A file below /slow comes half a second late, as from a tired disk. */
const slowFiles: Plugin = {
  name: 'slow-files',
  configureServer: ({ middlewares }) => {
    middlewares.use((request, _response, next) => {
      const [, address] = /^\/slow(\/.*)/.exec(request.url ?? '') ?? []
      request.url = address ?? request.url
      if (address) setTimeout(next, 500)
      else next()
    })
  },
}

/** The first requests for a file below /dropped break off. With no answer at all, a browser would repeat them itself. */
const droppedFiles: Plugin = {
  name: 'dropped-files',
  configureServer: ({ middlewares }) => {
    const dropped: Record<string, number> = {}
    middlewares.use((request, _response, next) => {
      const [, address] = /^\/dropped(\/.*)/.exec(request.url ?? '') ?? []
      if (!address) return next()
      request.url = address
      dropped[address] = (dropped[address] ?? 0) + 1
      if (dropped[address] > 2) next()
      else request.socket.end('?')
    })
  },
}

export default defineConfig({
  test: {
    // What a fault says belongs to the tests that break something on purpose.
    silent: 'passed-only',
    onConsoleLog: (log) => !log.startsWith('Lit is in dev mode'),
    projects: [
      {
        plugins: [frozenState],
        test: {
          name: 'logic',
          include: ['src/**/*.test.ts'],
          exclude: ['src/**/*.{page,desk}.test.ts'],
          setupFiles: ['src/testing/patience.ts'],
          ...patience,
        },
      },
      {
        test: {
          name: 'desk',
          include: ['src/**/*.desk.test.ts'],
          setupFiles: ['src/testing/patience.ts'],
          globalSetup: 'src/testing/build-pages.ts',
          ...patience,
          // Each starts a desk with browsers of its own.
          maxWorkers: 3,
          sequence: { groupOrder: 2 },
        },
      },
      {
        plugins: [frozenState, watchedDrawings, pdfFiles, slowFiles, droppedFiles],
        // Found late, a package would reload the page in the middle of a test.
        optimizeDeps: {
          include: [
            'lit-html',
            'lit-html/directive.js',
            'lit-html/async-directive.js',
            'lit-html/directives/*.js',
            'idb-keyval',
            'pdfjs-dist',
            'fflate',
            'uqr',
          ],
        },
        test: {
          name: 'page',
          include: ['src/**/*.page.test.ts'],
          setupFiles: ['patience', 'empty-store', 'running-clock', 'rested-hand'].map(
            (name) => `src/testing/${name}.ts`,
          ),
          ...patience,
          // After the others, which start browsers of their own.
          sequence: { groupOrder: 1 },
          browser: {
            enabled: true,
            headless: true,
            screenshotFailures: false,
            testerHtmlPath: 'src/testing/tester.html',
            // Each run has its own: two of them at once would complain of the other's.
            api: { port: 20_000 + (process.pid % 20_000) },
            provider: playwright({
              launchOptions: {
                executablePath: findBrowser(),
                args: ['--autoplay-policy=no-user-gesture-required', '--disable-background-networking'],
              },
            }),
            instances: [{ browser: 'chromium' }],
          },
        },
      },
    ],
  },
})
