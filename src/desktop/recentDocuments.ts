import { mkdir, readFile, rename, writeFile } from 'node:fs/promises'
import { homedir } from 'node:os'
import { dirname, join } from 'node:path'
import { pathToFileURL } from 'node:url'

import { powershell, printed } from './tools.ts'

export interface RecentDocument {
  readonly path: string
  readonly mediaType: string
  /** The application that opened it, as people know it. */
  readonly application: string
}

const EMPTY =
  '<?xml version="1.0" encoding="UTF-8"?>\n' +
  '<xbel version="1.0"\n' +
  '      xmlns:bookmark="http://www.freedesktop.org/standards/desktop-bookmarks"\n' +
  '      xmlns:mime="http://www.freedesktop.org/standards/shared-mime-info">\n' +
  '</xbel>\n'

const SHELL = `Add-Type -Namespace Shell -Name Recent -MemberDefinition '[DllImport("shell32.dll", CharSet = CharSet.Unicode)] public static extern void SHAddToRecentDocs(uint flags, string path);'; [Shell.Recent]::SHAddToRecentDocs(3, $env:DOCUMENT)`

/** Puts a file first in the system's list of recent documents. macOS takes such only from its own applications. */
export async function addRecentDocument(document: RecentDocument): Promise<void> {
  if (process.platform === 'darwin') return
  if (process.platform === 'win32') {
    await printed(powershell(SHELL), { env: { DOCUMENT: document.path } })
    return
  }
  const file = join(process.env.XDG_DATA_HOME || join(homedir(), '.local/share'), 'recently-used.xbel')
  await mkdir(dirname(file), { recursive: true })
  const before = await readFile(file, 'utf8').catch((error: NodeJS.ErrnoException) => {
    if (error.code === 'ENOENT') return EMPTY
    throw error
  })
  const after = withBookmark(before, document, new Date().toISOString())
  // Other applications read this list at any time, so it is never there by half.
  await writeFile(`${file}.${process.pid}`, after, { mode: 0o600 })
  await rename(`${file}.${process.pid}`, file)
}

/** The same list with the document last, which is where the newest stands, and without its earlier row. */
function withBookmark(list: string, { path, mediaType, application }: RecentDocument, now: string): string {
  const end = list.lastIndexOf('</xbel>')
  if (end < 0) throw new Error('The list of recent documents does not read.')
  const address = escaped(pathToFileURL(path).href)
  const others = list
    .slice(0, end)
    .replace(/[ \t]*<bookmark\s[\s\S]*?<\/bookmark>\n?/g, (row) =>
      row.includes(`href="${address}"`) ? '' : row,
    )
  return `${others}  <bookmark href="${address}" added="${now}" modified="${now}" visited="${now}">
    <info>
      <metadata owner="http://freedesktop.org">
        <mime:mime-type type="${escaped(mediaType)}"/>
        <bookmark:applications>
          <bookmark:application name="${escaped(application)}" exec="&apos;xdg-open %u&apos;" modified="${now}" count="1"/>
        </bookmark:applications>
      </metadata>
    </info>
  </bookmark>
</xbel>
`
}

function escaped(text: string): string {
  return text.replace(/[&<>"']/g, (letter) => `&#${letter.charCodeAt(0)};`)
}
