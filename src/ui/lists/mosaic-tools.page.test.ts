/*
 * Picks a folder in the drawn select, then changes the list of folders under it and checks that
 * the select and the filter agree.
 */
import { expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { raise } from '#state/hub'
import { mountMosaicTools } from './mosaic-tools'

test('the folder that stands there is the one that is shown, whatever becomes of the others', async () => {
  document.body.innerHTML = '<div id="tools"></div><div id="grid"></div>'
  const [tools, grid] = [...document.body.children] as [HTMLElement, HTMLElement]
  let folders = ['Coros', 'Himnos']
  const filter = mountMosaicTools(tools, grid, {
    folderId: 'folder',
    searchId: 'search',
    width: { id: 'size', title: 'Tamaño', least: 95, most: 240, usual: 135 },
    folderTitle: 'Filtrar por carpeta',
    allFolders: 'Todas',
    folders: () => folders,
    topic: 'worship',
  })
  const select = page.getByTitle('Filtrar por carpeta')
  await userEvent.selectOptions(select, 'Himnos')
  for (const [change, shown] of [
    [['Adviento', 'Coros', 'Himnos'], 'Himnos'],
    [['Himnos'], 'Himnos'],
    [['Adviento', 'Coros'], ''],
  ] as const) {
    // Replaced before the topic is raised, as the tools ask for the list while they draw. In the
    // third round the chosen folder is gone, and both fall back to the empty value.
    folders = [...change]
    raise('folders')
    // Retries until the select is drawn anew; the filter works out its folder on each read.
    await expect.element(select).toHaveValue(shown)
    expect(filter.folder).toBe(shown)
  }
})
