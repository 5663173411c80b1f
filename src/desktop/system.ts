import { dirname } from 'node:path'
import { pathToFileURL } from 'node:url'

import { printed, started, type Tool } from './tools.ts'

type System = 'darwin' | 'win32' | 'linux'

const SYSTEM: System =
  process.platform === 'darwin' || process.platform === 'win32' ? process.platform : 'linux'

const OPENERS: Record<System, Tool> = {
  darwin: ['open'],
  linux: ['xdg-open'],
  win32: ['rundll32', 'url.dll,FileProtocolHandler'],
}

const DARK: Record<System, { readonly asked: Tool; readonly answer: RegExp }> = {
  darwin: { asked: ['defaults', 'read', '-g', 'AppleInterfaceStyle'], answer: /dark/i },
  linux: {
    asked: [
      'dbus-send',
      '--session',
      '--print-reply=literal',
      '--dest=org.freedesktop.portal.Desktop',
      '/org/freedesktop/portal/desktop',
      'org.freedesktop.portal.Settings.Read',
      'string:org.freedesktop.appearance',
      'string:color-scheme',
    ],
    answer: /uint32 1\b/,
  },
  win32: {
    asked: [
      'reg',
      'query',
      'HKCU\\Software\\Microsoft\\Windows\\CurrentVersion\\Themes\\Personalize',
      '/v',
      'AppsUseLightTheme',
    ],
    answer: /0x0\b/,
  },
}

/** Opens a web or mail address where the person opens such; any other address is refused with false. */
export async function openAddress(address: string): Promise<boolean> {
  if (!/^(https?:\/\/|mailto:)/i.test(address) || !URL.canParse(address)) return false
  // As parsed, it holds no blanks or quotes that a program could take apart.
  return started([...OPENERS[SYSTEM], new URL(address).href])
}

/** Shows a file or folder, marked, in the system's file manager. */
export async function showInFolder(path: string): Promise<boolean> {
  if (SYSTEM === 'darwin') return started(['open', '-R', path])
  if (SYSTEM === 'win32') return started(['explorer.exe', `/select,${path}`])
  try {
    // A comma would begin a second address.
    const address = pathToFileURL(path).href.replaceAll(',', '%2C')
    await printed([
      'dbus-send',
      '--session',
      '--print-reply',
      '--dest=org.freedesktop.FileManager1',
      '/org/freedesktop/FileManager1',
      'org.freedesktop.FileManager1.ShowItems',
      `array:string:${address}`,
      'string:',
    ])
    return true
  } catch {
    return started(['xdg-open', dirname(path)])
  }
}

/** Whether the person has set the system to dark; false on a system that does not say. */
export async function prefersDark(): Promise<boolean> {
  const { asked, answer } = DARK[SYSTEM]
  return printed(asked).then(
    (text) => answer.test(text),
    () => false,
  )
}
