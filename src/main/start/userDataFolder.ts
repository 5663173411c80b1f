import { chmodSync, mkdirSync } from 'node:fs'
import { homedir } from 'node:os'
import { join, resolve } from 'node:path'

/** Never made from the application's name: renaming the product must not lose anybody's data. */
const USER_DATA_NAME = 'Brackwyn Architecture Management Tool'
const DEVELOPMENT_NAME = `${USER_DATA_NAME} (development)`

export interface HostFolders {
  readonly userData: string
  readonly logs: string
}

interface Machine {
  readonly platform: string
  readonly env: NodeJS.ProcessEnv
  readonly home: string
}

const THIS_MACHINE: Machine = { platform: process.platform, env: process.env, home: homedir() }

/** Where this run keeps its data. A development run may be sent elsewhere, and never touches the real data. */
export function hostFolders(development: boolean, machine = THIS_MACHINE): HostFolders {
  const named = development ? machine.env.TOLMAR_USER_DATA : undefined
  if (named) return { userData: resolve(named), logs: join(resolve(named), 'logs') }

  const name = development ? DEVELOPMENT_NAME : USER_DATA_NAME
  const userData = join(applicationData(machine), name)
  const logs =
    machine.platform === 'darwin' ? join(machine.home, 'Library/Logs', name) : join(userData, 'logs')
  return { userData, logs }
}

/** Other users of the machine read nothing in these, whatever else is written there; earlier versions let them. */
export function keepToPerson(folders: HostFolders): void {
  for (const folder of Object.values(folders) as readonly string[]) {
    mkdirSync(folder, { recursive: true, mode: 0o700 })
    try {
      chmodSync(folder, 0o700)
    } catch {
      // Some disks know no permissions.
    }
  }
}

/** The folder in which every application keeps a folder of its own. */
export function applicationData({ platform, env, home } = THIS_MACHINE): string {
  if (platform === 'darwin') return join(home, 'Library/Application Support')
  if (platform === 'win32') return env.APPDATA || join(home, 'AppData/Roaming')
  return env.XDG_CONFIG_HOME || join(home, '.config')
}

/** Crash dumps hold memory, so an installed copy writes them only when asked. They are never sent. */
export function keepsCrashDumps(development: boolean, env = process.env): boolean {
  if (env.TOLMAR_CRASH_DUMPS === '0') return false
  return development || env.TOLMAR_CRASH_DUMPS === '1'
}
