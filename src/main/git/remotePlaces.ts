import { execFile } from 'node:child_process'
import { lookup } from 'node:dns/promises'
import { isIP } from 'node:net'
import { homedir, hostname, networkInterfaces } from 'node:os'
import { dirname, isAbsolute, join, normalize, resolve } from 'node:path'

import { programFile } from '#desktop/tools.ts'

import { GitRefused } from '../files/failureKeys.ts'
import { isInside } from './realPlaces.ts'

const SSH_SCHEMES: readonly string[] = ['ssh', 'git+ssh', 'ssh+git']
const RESOLVE_MS = 5000

/** Such a repository could hold hooks that anything has written, or that came along with the folder: git runs them. */
export async function refuseAddressInside(root: string, address: string, what: string): Promise<void> {
  const path = await localPathOf(root, address)
  if (path === undefined) return
  if (await isInside(root, path)) {
    throw new GitRefused(`${what} lies inside the folder itself, where anything can write it`)
  }
  if (beginsAtFolder(address)) {
    throw new GitRefused(
      `${what} is named by the way there from the folder, and may have come with it (${address}); ` +
        'if it is yours, give its address as a whole path',
    )
  }
}

/** Under "/proc" a whole path begins wherever git runs, too. */
function beginsAtFolder(address: string): boolean {
  const path = decoded(address.replace(/^file:\/\//i, ''))
  const isElsewhere = isAbsolute(path) || /^[^/\\]+:/.test(path)
  return !isElsewhere || /(^|[/\\])\.\.([/\\]|$)/.test(path) || /^\/+(proc|dev\/fd)\//.test(normalize(path))
}

/** The place on this machine that an address names, in any of the ways that git understands. */
export async function localPathOf(root: string, address: string): Promise<string | undefined> {
  const url = /^(?<scheme>[a-z][a-z0-9+.-]*):\/\/(?<authority>[^/]*)(?<path>.*)$/is.exec(address)?.groups
  if (url?.scheme?.toLowerCase() === 'file') {
    return resolve(root, decoded(address.slice('file://'.length).replace(/^localhost\.?\/+/i, '/')))
  }
  if (url) {
    const { scheme = '', authority = '', path = '' } = url
    if (!SSH_SCHEMES.includes(scheme.toLowerCase())) return undefined
    const host = authority.slice(authority.lastIndexOf('@') + 1).replace(/:\d*$/, '')
    return (await isThisMachine(host)) ? fromHome(decoded(path) || '/') : undefined
  }
  if (process.platform === 'win32' && /^[a-z]:[\\/]/i.test(address)) return address

  const { host, path } = /^([^/\\]*@)?(?<host>\[[^\]]*\]|[^:/\\]*):(?<path>.*)$/s.exec(address)?.groups ?? {}
  if (host === undefined || path === undefined) return resolve(root, address)
  if (!(await isThisMachine(host))) return undefined
  if (path.startsWith('/')) return fromHome(path)
  return fromHome(path.startsWith('~') ? `/${path}` : `/~/${path}`)
}

async function isThisMachine(host: string): Promise<boolean> {
  const name = plain(host)
  if (isLocalName(name)) return true

  const reached = plain((await sshHostname(name)) ?? name)
  if (isLocalName(reached)) return true
  const own = Object.values(networkInterfaces()).flatMap((each = []) => each.map(({ address }) => address))
  return (await addressesOf(reached)).some((address) => isLocalAddress(address) || own.includes(address))
}

/** The host that ssh would connect to, by the aliases of the person's own configuration. */
async function sshHostname(host: string): Promise<string | undefined> {
  if (!/^[a-z0-9._:][a-z0-9._:-]*$/i.test(host)) return undefined
  const own = process.env.GIT_SSH_COMMAND?.trim()
  const options = { timeout: RESOLVE_MS, windowsHide: true }
  const output = await new Promise<string>((settle) => {
    const hear = (_: unknown, printed: string) => settle(printed)
    // Git gives the person's command to a shell as well. The host holds no letter that a shell would read.
    if (own && process.platform !== 'win32') execFile('sh', ['-c', `${own} -G ${host}`], options, hear)
    else execFile(programFile('ssh'), ['-G', host], options, hear)
  })
  return /^hostname (.+)$/m.exec(output)?.[1]?.trim()
}

const addressesOf = (host: string): Promise<readonly string[]> =>
  isIP(host)
    ? Promise.resolve([host])
    : lookup(host, { all: true }).then(
        (found) => found.map(({ address }) => address),
        () => [],
      )

const plain = (host: string) =>
  host
    .toLowerCase()
    .replace(/^\[(.*)\]$/, '$1')
    .replace(/\.$/, '')

const isLocalName = (host: string) =>
  host === '' || host === 'localhost' || host.endsWith('.localhost') || host === plain(hostname())

const isLocalAddress = (address: string) => /^(::ffff:)?(127\.|0\.0\.0\.0$)|^::1?$/i.test(address)

/** Ssh begins at the person's home where a path says "~". */
function fromHome(path: string): string {
  const { name, rest = '' } = /^\/~(?<name>[^/]*)(?<rest>.*)$/s.exec(path)?.groups ?? {}
  if (name === undefined) return path
  return join(name === '' ? homedir() : join(dirname(homedir()), name), rest)
}

function decoded(path: string): string {
  try {
    return decodeURIComponent(path)
  } catch {
    return path
  }
}
