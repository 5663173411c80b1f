/*
 * Turns release records of unknown shape into releases, and picks the installer that suits a
 * machine. A list first loses its drafts, then each record is read by itself, and the newest of
 * those that could be read is kept. While a record is read, its files are narrowed to those with a
 * name and an https address before one is chosen. A record that does not fit gives undefined and
 * drops out without spoiling the others.
 */
import { type JsonRecord, recordOf } from '#shared/files/jsonRecord.ts'

import { isNewerVersion, parseVersion } from './newerVersion.ts'

export interface Release {
  readonly version: string
  readonly pageUrl: string
  /** The installer for this machine, else the page. */
  readonly downloadUrl: string
}

export interface ReleaseFile {
  readonly name: string
  readonly url: string
}

export interface Machine {
  readonly platform: string
  readonly arch: string
}

/**
 * The endings are in lower case because they are compared with lower-cased names. A platform that
 * is missing here gets no installer.
 */
const INSTALLER: JsonRecord = { darwin: '.dmg', win32: '.exe', linux: '.appimage' }

const ARCH_WORDS: Readonly<Record<string, readonly string[]>> = {
  arm64: ['arm64', 'aarch64'],
  x64: ['x64', 'amd64'],
  ia32: ['ia32', 'x86', 'i386'],
}

/**
 * The check with canParse has to come first, since the URL constructor throws on text it cannot
 * parse.
 */
export const isSecure = (address: unknown): address is `https:${string}` =>
  typeof address === 'string' && URL.canParse(address) && new URL(address).protocol === 'https:'

/** The file that installs a release on this machine, if there is one. */
export function pickDownloadAsset<File extends ReleaseFile>(
  files: readonly File[],
  { platform, arch }: Machine,
): File | undefined {
  const ending = INSTALLER[platform]
  if (typeof ending !== 'string') return undefined

  const candidates = files.filter(({ name }) => name.toLowerCase().endsWith(ending))
  const named = candidates.find((file) => isFor(file, ARCH_WORDS[arch] ?? [arch]))
  if (named) return named
  // With no name for this architecture, a file is taken only if it is the sole candidate and names
  // no known architecture. For arm64, "app.dmg" alone is taken and "app-x64.dmg" alone is not.
  const [only, ...others] = candidates
  return only && others.length === 0 && !isFor(only, Object.values(ARCH_WORDS).flat()) ? only : undefined
}

/** "x86_64" is another name of "x64", and not of the "x86" in it. */
function isFor({ name }: ReleaseFile, words: readonly string[]) {
  // Without the replacement, "app-x86_64.exe" would contain "x86" and pass for an ia32 build.
  const plain = name.toLowerCase().replaceAll('x86_64', 'x64')
  return words.some((word) => plain.includes(word))
}

/** A release as the code-hosting service records it. */
export function readRelease(value: unknown, machine: Machine): Release | undefined {
  const { tag_name: tag, html_url: pageUrl, assets } = recordOf(value)
  if (typeof tag !== 'string' || !parseVersion(tag) || !isSecure(pageUrl)) return undefined

  const files = (Array.isArray(assets) ? assets : []).flatMap((asset): ReleaseFile[] => {
    const { name, browser_download_url: url } = recordOf(asset)
    return typeof name === 'string' && isSecure(url) ? [{ name, url }] : []
  })
  const installer = pickDownloadAsset(files, machine)
  // The tag "v1.3" becomes "1.3". Where no file suits the machine, the page stands in for it.
  return { version: tag.trim().replace(/^v/i, ''), pageUrl, downloadUrl: installer?.url ?? pageUrl }
}

export function readNewestRelease(values: unknown, machine: Machine): Release | undefined {
  const releases = (Array.isArray(values) ? values : [])
    .filter((value) => recordOf(value).draft !== true)
    .flatMap((value) => readRelease(value, machine) ?? [])
  return releases.reduce<Release | undefined>(
    (newest, one) => (!newest || isNewerVersion(one.version, newest.version) ? one : newest),
    undefined,
  )
}
