import { claimKey } from '#renderer/model/lists/ids.ts'
import { isPlainRecord, isText } from '#renderer/model/lists/plainData.ts'
import { readDataUrl } from '#renderer/model/repositories/dataUrl.ts'
import type { LogoEntry } from '#renderer/model/scopes/scopeContent.ts'
import { byId } from '#shared/order.ts'

import { fileNameOf } from '../fileNameOf.ts'
import type { FilesByPath, FolderFile, Taken } from '../folderFile.ts'
import { LOGOS_FOLDER } from '../layout.ts'
import { urlOf } from './pictureFiles.ts'

const ADDED = 'lib:'
const LONGEST_NAME = 60
const EXTENSIONS = new Map([
  ['image/svg+xml', 'svg'],
  ['image/png', 'png'],
])

type HeaderLogo = Pick<LogoEntry, 'key' | 'label'> & ({ readonly file: string } | { readonly url: string })

/**
 * The logos as the header lists them, with the files of those that are held as pictures. One that lies among the
 * `standing` files keeps its name there: it may be another tool's too.
 */
export function logoFiles(
  library: readonly LogoEntry[],
  standing: readonly FolderFile[] = [],
): {
  readonly logos: readonly HeaderLogo[]
  readonly files: readonly FolderFile[]
} {
  const names = new Map(
    standing
      .filter(({ path }) => path.startsWith(`${LOGOS_FOLDER}/`))
      .map((file) => [file.path.slice(LOGOS_FOLDER.length + 1), urlOf(file)]),
  )
  const kept = new Map<LogoEntry, string>()
  for (const logo of library) {
    const found = [...names].find(([, url]) => url === logo.url)?.[0]
    if (found === undefined) continue
    kept.set(logo, found)
    names.delete(found)
  }

  const taken = new Set([...kept.values()].map((name) => name.slice(0, name.lastIndexOf('.')).toLowerCase()))
  const files: FolderFile[] = []
  const logos = library.map((logo) => {
    const { key, label, url } = logo
    const picture = readDataUrl(url)
    const extension = picture && EXTENSIONS.get(picture.mediaType)
    if (!picture || !extension) return { key, label, url }

    const file = kept.get(logo) ?? `${freeName(key, taken)}.${extension}`
    files.push({ path: `${LOGOS_FOLDER}/${file}`, bytes: picture.bytes })
    return { key, label, file }
  })
  return { logos, files }
}

function freeName(key: string, taken: Set<string>): string {
  const wanted = fileNameOf(
    (key.startsWith(ADDED) ? key.slice(ADDED.length) : key).slice(0, LONGEST_NAME) || 'mark',
  )
  let name = wanted
  for (let next = 2; taken.has(name.toLowerCase()); next += 1) name = `${wanted}-${next}`
  taken.add(name.toLowerCase())
  return name
}

/** The logos that a header lists, and those that somebody put into the folder by hand. */
export function readLogos(files: FilesByPath, listed: unknown): Taken<LogoEntry> {
  const taken = new Set<string>()
  const logos = (Array.isArray(listed) ? listed : []).flatMap((row): LogoEntry[] => {
    if (!isPlainRecord(row) || !isText(row.key)) return []
    const label = isText(row.label) ? row.label : row.key
    if (isText(row.url)) return [{ key: row.key, label, url: row.url }]

    const file = isText(row.file) ? files.get(`${LOGOS_FOLDER}/${row.file}`) : undefined
    if (!file) return []
    taken.add(file.path)
    return [{ key: row.key, label, url: urlOf(file) }]
  })

  const keys = new Set(logos.map(({ key }) => key.slice(ADDED.length)))
  const dropped = [...files.values()]
    .filter(({ path }) => path.startsWith(`${LOGOS_FOLDER}/`) && !taken.has(path))
    .toSorted((one, other) => byId(one.path, other.path))
    .map((file) => {
      const label = file.path.slice(LOGOS_FOLDER.length + 1, file.path.lastIndexOf('.'))
      return { key: `${ADDED}${claimKey(label, keys)}`, label, url: urlOf(file), path: file.path }
    })
  return {
    records: [...logos, ...dropped.map(({ path: _path, ...logo }) => logo)],
    taken: [...taken, ...dropped.map(({ path }) => path)],
  }
}
