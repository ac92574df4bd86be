import '#styles/console.css'
import { beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import type { AppVersion, MorvaneDesktop } from '#model/desk/bridge'
import { state } from '#state/state'
import { mountUpdateBanner } from './banner'
import { checkForAppUpdates, newerVersion } from './check'
import { openAppUpdaterModal } from './updater'

/**
 * Both versions are 7.5.7, so a published 7.6.0 counts as newer, while a demand for host 7.5.8 is
 * already too much.
 */
const local: AppVersion = {
  entryHtml: '',
  rootDir: '',
  activeVersion: '7.5.7',
  baseExeVersion: '7.5.7',
  isHotPatched: false,
  installedAt: '',
}
const bundleUrl = 'https://updates.test/7.6.0'
/**
 * The download always answers with a failure, so the install test ends in an error message that it
 * can read.
 */
const host = {
  otaGetLocalInfo: vi.fn(async () => local),
  otaDownloadAndApply: vi.fn(async () => ({ ok: false, error: 'HTTP 404' })),
  openExternalUrl: vi.fn(),
}
const relay = vi.spyOn(window, 'fetch')
/**
 * Builds a new Response for each call, because a body can be read only once.
 */
const publish = (reply: object) => relay.mockImplementation(async () => Response.json(reply))
const text = (id: string) => document.getElementById(id)?.textContent?.trim()

const banner = document.body.appendChild(document.createElement('div'))
banner.id = 'zolvaUpdateAvailableToast'
mountUpdateBanner(banner)

// Empties the open outputs, since one test opens "hall" and installing asks for consent while an
// output is open.
beforeEach(() => {
  window.morvaneDesktop = host as unknown as MorvaneDesktop
  state.openOutputs = []
})

// In the second row the version is higher than the running one, yet nothing is offered: `ok:
// false` decides, not the number.
test.each([
  ['the running version', { ok: true, latestVersion: 'v7.5.7' }, 'v7.5.7', '¡Estás al día!'],
  ['no version', { ok: false, latestVersion: '7.6.0' }, 'Sin conexión', 'Verificá tu conexión'],
])('with %s published nothing is offered', async (_, reply, latest, news) => {
  publish(reply)
  openAppUpdaterModal()
  await expect.poll(() => text('otaRemoteVerLbl')).toContain(latest)
  expect(text('otaChangelogBox')).toContain(news)
  expect([newerVersion(), banner.textContent?.trim()]).toEqual([undefined, ''])
  await userEvent.click(page.getByRole('button', { name: 'Cerrar' }))
})

test('a newer version is told once, put off, and installed when the operator agrees to a dark moment', async () => {
  publish({ ok: true, latestVersion: '7.6.0', minExeVersion: '7.5.7', bundleUrl, changelog: 'Luz. '.repeat(60) })
  await checkForAppUpdates(true)
  await expect.poll(() => banner.textContent).toContain('v7.6.0 disponible')
  // The changelog has 60 × 5 = 300 characters. The banner shows at least 24 repeats less the last
  // space (119 characters), but not 25 whole ones (125).
  expect(banner.textContent).toContain('Luz. '.repeat(24).trim())
  expect(banner.textContent).not.toContain('Luz. '.repeat(25))
  await userEvent.click(page.getByRole('button', { name: 'Más tarde' }))
  // The same version is published again, and having been put off it must leave the banner empty.
  await checkForAppUpdates(true)
  await expect.poll(() => banner.textContent?.trim()).toBe('')

  state.openOutputs = ['hall']
  openAppUpdaterModal()
  // A locator searches anew at each use, so this one serves both clicks and the check at the end.
  const install = page.getByRole('button', { name: /en 1 clic/ })
  await userEvent.click(install)
  await userEvent.click(page.getByRole('button', { name: 'Cancelar' }))
  expect(host.otaDownloadAndApply).not.toHaveBeenCalled()
  await userEvent.click(install)
  await userEvent.click(page.getByRole('button', { name: 'Aceptar' }))
  await expect.poll(() => text('otaStatusMsg')).toBe('❌ Error al actualizar: HTTP 404')
  expect(host.otaDownloadAndApply).toHaveBeenCalledWith({ bundleUrl, expectedVersion: '7.6.0' })
  // After a failure the button must work again, so that the operator can retry.
  await expect.element(install).toBeEnabled()
})

test('pages that need a newer host lead to its installer', async () => {
  const installerUrl = 'https://updates.test/install'
  // The host is 7.5.7 and these pages need 7.5.8, so the installer is offered in place of the
  // download.
  publish({ ok: true, latestVersion: '7.6.0', minExeVersion: '7.5.8', bundleUrl, installerUrl })
  openAppUpdaterModal()
  await userEvent.click(page.getByRole('button', { name: /Nuevo Instalador/ }))
  expect(host.openExternalUrl).toHaveBeenCalledWith(installerUrl)
})
