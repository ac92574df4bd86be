import type { MorvaneDesktop, OutputWindow } from '#model/desk/bridge'

/** Windows that show something to others than the operator. A name stands for one window: opening it again brings it to the front. */
interface OutputWindows {
  /** Tells whether the window is there; browsers may refuse it. */
  open: (window: OutputWindow) => Promise<boolean>
  focus: (name: string) => Promise<boolean>
  close: (name: string) => Promise<void>
  list: () => Promise<string[]>
}

/** Without the host a window stands where the browser puts it, and a busy console makes it stutter. */
function windowsOfBrowser(): OutputWindows {
  const opened = new Map<string, Window>()
  const find = (name: string) => (opened.get(name)?.closed ? undefined : opened.get(name))

  return {
    async open({ name, address, width, height }) {
      const output = find(name) ?? window.open(address, name, `popup,width=${width},height=${height}`)
      if (output) opened.set(name, output)
      output?.focus()
      return output !== null
    },
    async focus(name) {
      find(name)?.focus()
      return find(name) !== undefined
    },
    async close(name) {
      find(name)?.close()
      opened.delete(name)
    },
    list: async () => [...opened.keys()].filter(find),
  }
}

function windowsOfHost({
  openOutputWindow,
  focusOutputWindow,
  closeOutputWindow,
  listOutputWindows,
}: MorvaneDesktop): OutputWindows {
  return { open: openOutputWindow, focus: focusOutputWindow, close: closeOutputWindow, list: listOutputWindows }
}

export const outputWindows: OutputWindows = window.morvaneDesktop
  ? windowsOfHost(window.morvaneDesktop)
  : windowsOfBrowser()
