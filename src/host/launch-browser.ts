import { existsSync } from 'node:fs'
import { join } from 'node:path'
import puppeteer, { type Browser, type PermissionDescriptor } from 'puppeteer-core'
import { findBrowser } from './find-browser.js'
import { ORIGIN, type PageServer } from './page-server'

const switches = [
  '--no-first-run',
  '--no-default-browser-check',
  '--hide-crash-restore-bubble',
  '--test-type',
  '--disable-popup-blocking',
  '--disable-background-networking',
  '--disable-component-update',
  '--disable-sync',
  // Without these the system asks for the password of its key store at each start.
  '--password-store=basic',
  '--use-mock-keychain',
  // What is on air goes on while another window is in front.
  '--disable-background-timer-throttling',
  '--disable-backgrounding-occluded-windows',
  '--disable-renderer-backgrounding',
  '--autoplay-policy=no-user-gesture-required',
  '--enable-unsafe-swiftshader',
  // A window that opens or changes its size is filled with the theme's colour for a moment: a light one flashes in the hall.
  '--force-dark-mode',
]
const darkTheme = { GTK_THEME: 'Adwaita:dark' }

/** A system without a language of its own: there the browser loses files whose names have accents. */
function fullAlphabet() {
  const { LC_ALL, LC_CTYPE, LANG } = process.env
  return /utf-?8/i.test(LC_ALL || LC_CTYPE || LANG || '') ? {} : { LC_ALL: 'C.UTF-8' }
}

/** A card with a driver of ill repute still draws better than none; without a card the switch makes drawing six times slower. */
const graphicsSwitches = process.platform !== 'linux' || existsSync('/dev/dri') ? ['--ignore-gpu-blocklist'] : []

const headlessSwitches = ['--headless=new', '--screen-info={1920x1080}{1920,0 1920x1080}']
const windowSwitches = ['--force-app-mode', ...(process.platform === 'linux' ? ['--ozone-platform=x11'] : [])]

const permissions: PermissionDescriptor[] = [
  { name: 'camera' },
  { name: 'microphone' },
  { name: 'speaker-selection' },
  { name: 'midi', sysex: true },
  { name: 'clipboard-read' },
  { name: 'local-fonts' },
  { name: 'window-management' },
  { name: 'keyboard-lock' },
  { name: 'persistent-storage' },
]

/** Milliseconds. When the browser's network process breaks down, the new one has lost the key to the desk's pages. */
const KEY_PERIOD = 1000

/** Starts the browser with an empty window that may use the pages of this server. It ends when this process ends. */
export async function launchBrowser(
  { port, cookie }: PageServer,
  dataFolder: string,
  isHeadless: boolean,
  moreSwitches: readonly string[] = [],
): Promise<Browser> {
  const browser = await puppeteer.launch({
    executablePath: findBrowser(),
    pipe: true,
    ignoreDefaultArgs: true,
    defaultViewport: null,
    // Each frame that the console sends would come through here a second time.
    networkEnabled: false,
    env: { ...process.env, ...fullAlphabet(), ...darkTheme },
    handleSIGINT: false,
    handleSIGTERM: false,
    handleSIGHUP: false,
    args: [
      `--app=${ORIGIN}`,
      `--user-data-dir=${join(dataFolder, 'browser')}`,
      `--host-resolver-rules=MAP ${new URL(ORIGIN).host} 127.0.0.1:${port}`,
      ...switches,
      ...graphicsSwitches,
      ...(isHeadless ? headlessSwitches : windowSwitches),
      ...(process.getuid?.() === 0 ? ['--no-sandbox'] : []),
      ...moreSwitches,
    ],
  })
  await browser.setPermission(ORIGIN, ...permissions.map((permission) => ({ permission, state: 'granted' as const })))
  const giveKey = () =>
    browser.setCookie({ ...cookie, domain: new URL(ORIGIN).host, path: '/', httpOnly: true, sameSite: 'Strict' })
  await giveKey()
  const clock = setInterval(() => giveKey().catch(() => {}), KEY_PERIOD)
  browser.once('disconnected', () => clearInterval(clock))
  return browser
}
