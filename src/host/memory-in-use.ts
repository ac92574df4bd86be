import { execFile } from 'node:child_process'
import { readFile } from 'node:fs/promises'
import { promisify } from 'node:util'

/** Browsers share much memory, which would be counted with each of their processes. */
async function ownBytes(pid: number): Promise<number> {
  const pages = await readFile(`/proc/${pid}/statm`, 'utf8')
  const [, resident = 0, shared = 0] = pages.split(' ').map(Number)
  return (resident - shared) * 4096
}

/** Bytes by process id, out of lines like `812 12345` or `"chrome.exe","812","Console","1","12.345 K"`. */
export const readProcessList = (list: string): Map<number, number> =>
  new Map(
    list.split('\n').map((line) => {
      const fields = line.includes('"') ? line.split('","').slice(1) : line.trim().split(/\s+/)
      return [Number(fields[0]), Number(fields.at(-1)?.replace(/\D/g, '')) * 1024]
    }),
  )

async function listProcesses(): Promise<Map<number, number>> {
  const isWindows = process.platform === 'win32'
  const [command, ...options] = isWindows ? ['tasklist', '/fo', 'csv', '/nh'] : ['ps', '-axo', 'pid=,rss=']
  const { stdout } = await promisify(execFile)(command as string, options)
  return readProcessList(stdout)
}

/** The bytes that these processes take. */
export async function memoryInUse(pids: number[]): Promise<number> {
  const list = process.platform === 'linux' ? undefined : await listProcesses()
  const sizes = await Promise.all(pids.map((pid) => (list ? (list.get(pid) ?? 0) : ownBytes(pid).catch(() => 0))))
  return sizes.reduce((sum, size) => sum + size, 0)
}
