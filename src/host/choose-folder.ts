/*
 * Runs the system's own folder dialog as a child process and reads the chosen path from its
 * output. Where there are several candidate programs they are tried in order, and a missing one
 * makes way for the next.
 */
import { execFile } from 'node:child_process'
import { homedir } from 'node:os'
import { resolve } from 'node:path'
import { promisify } from 'node:util'

const run = promisify(execFile)

/** No dialog outlives the desk. */
const atTheEnd = new AbortController()
process.on('exit', () => atTheEnd.abort())

/** The title travels as a variable or an argument, never inside a script. */
const windowsDialog = `
[Console]::OutputEncoding = [Text.Encoding]::UTF8
Add-Type -AssemblyName System.Windows.Forms
$front = New-Object System.Windows.Forms.Form -Property @{ TopMost = $true }
$dialog = New-Object System.Windows.Forms.FolderBrowserDialog -Property @{ Description = $env:DIALOG_TITLE }
if ($dialog.ShowDialog($front) -eq 'OK') { $dialog.SelectedPath }`

const macDialog = `on run argv
POSIX path of (choose folder with prompt (item 1 of argv))
end run`

const dialogs = (title: string): [command: string, ...args: string[]][] => {
  if (process.platform === 'win32') return [['powershell', '-NoProfile', '-STA', '-Command', windowsDialog]]
  if (process.platform === 'darwin') return [['osascript', '-e', macDialog, title]]
  return [
    ['zenity', '--file-selection', '--directory', `--title=${title}`],
    ['kdialog', '--title', title, '--getexistingdirectory', homedir()],
  ]
}

/** Asks for a folder with the dialog of the system; answers nothing when the operator cancels. */
export async function chooseFolder(title: string): Promise<string | undefined> {
  for (const [command, ...args] of dialogs(title)) {
    try {
      const { stdout } = await run(command, args, {
        env: { ...process.env, DIALOG_TITLE: title },
        signal: atTheEnd.signal,
      })
      const path = stdout.replace(/\r?\n$/, '')
      // macOS ends the path with a slash, which `resolve` takes off: `/Volumes/Show/` becomes
      // `/Volumes/Show`. Empty output is returned as it is, since resolving it would give the
      // working directory.
      return path && resolve(path)
    } catch (error) {
      // ENOENT means that the program wasn't found. Any other failure, such as the exit code of a
      // cancelled dialog, ends the search, so no second dialog follows.
      if ((error as NodeJS.ErrnoException).code !== 'ENOENT') return undefined
    }
  }
  throw new Error('Para elegir carpetas instalá el programa zenity o kdialog.')
}
