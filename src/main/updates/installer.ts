import { spawn } from 'node:child_process'
import { createHash, verify } from 'node:crypto'
import { readFile } from 'node:fs/promises'
import { join } from 'node:path'

import type { UpdateChannel } from '#bridge/channels/settings.ts'
import { recordOf } from '#shared/files/jsonRecord.ts'

import { bytesWithin } from '../files/bytesWithin.ts'
import { writeWhole } from '../files/writeWhole.ts'
import { isSecure, type Machine, pickDownloadAsset, type ReleaseFile } from './releaseFeed.ts'
import type { Feed } from './updateFeed.ts'

/** Finds, fetches and installs the builds of a feed. */
export interface Installer {
  /** Whether it knows how to put a build in the place of this one. */
  readonly canInstall: boolean
  /** The version that the feed announces. */
  check(channel: UpdateChannel): Promise<string>
  /** Fetches the build of an announced version and proves it. */
  download(version: string): Promise<void>
  /** Puts the downloaded build in the place of this one, as the last thing that this copy does. */
  install(restart: boolean): Promise<void>
}

const ASKING = { limit: 1_000_000, timeout: 15_000 }

interface Build extends ReleaseFile {
  readonly size: number
  /** Hexadecimal. */
  readonly sha512: string
}

interface Place {
  /** Where the build waits until the application quits. */
  readonly userData: string
  readonly machine: Machine
  readonly ask: typeof fetch
  /** The one file that this copy runs from; other kinds of copies cannot be replaced from here. */
  readonly appImage?: string | undefined
}

/**
 * Reads "<channel>.json" of the feed, which holds a version and its files, with the publisher's signature beside it.
 * Nothing is believed before the signature holds, and no build is kept or installed whose bytes are not the announced ones.
 */
export function feedInstaller(feed: Feed, { userData, machine, ask, appImage }: Place): Installer {
  const waiting = join(userData, 'updates', 'next-build')
  /** By version: the feed may say another one while the person still thinks about this. */
  const announced = new Map<string, Build | undefined>()
  let downloaded: Build | undefined

  return {
    canInstall: appImage !== undefined,
    async check(channel) {
      const address = `${feed.url.replace(/\/$/, '')}/${channel}.json`
      const [text, signature] = await Promise.all([
        bytesAt(address, ASKING),
        bytesAt(`${address}.sig`, ASKING),
      ])
      if (!verify(null, text, feed.key, Buffer.from(signature.toString(), 'base64'))) {
        throw new Error('the announcement is not signed by the publisher')
      }
      const { version, files } = recordOf(JSON.parse(text.toString()))
      if (typeof version !== 'string') throw new Error('the announcement names no version')
      announced.set(version, pickDownloadAsset(buildsIn(files), machine))
      return version
    },
    async download(version) {
      const build = announced.get(version)
      if (!build) throw new Error('the feed has no build for this machine')
      await writeWhole(waiting, proved(await bytesAt(build.url, { limit: build.size }), build), {
        mode: 0o600,
      })
      downloaded = build
    },
    async install(restart) {
      if (!downloaded || appImage === undefined) throw new Error('there is no build to install')
      try {
        await writeWhole(appImage, proved(await readFile(waiting), downloaded), { mode: 0o755 })
      } finally {
        // Else the application would be gone for whoever asked for the restart; the old build offers the new one again.
        if (restart) startAfterwards(appImage)
      }
    },
  }

  async function bytesAt(address: string, { limit, timeout }: { limit: number; timeout?: number }) {
    const answer = await ask(address, timeout === undefined ? {} : { signal: AbortSignal.timeout(timeout) })
    if (!answer.ok) throw new Error(`${address} answered ${answer.status}`)
    return bytesWithin(answer, limit)
  }
}

function buildsIn(files: unknown): Build[] {
  return (Array.isArray(files) ? files : []).flatMap((file): Build[] => {
    const { name, url, size, sha512 } = recordOf(file)
    if (typeof name !== 'string' || !isSecure(url)) return []
    return typeof size === 'number' && typeof sha512 === 'string' ? [{ name, url, size, sha512 }] : []
  })
}

function proved(bytes: Uint8Array, { sha512 }: Build): Uint8Array {
  if (createHash('sha512').update(bytes).digest('hex') !== sha512) {
    throw new Error('the build is not the announced one')
  }
  return bytes
}

/** The next copy would hand over to this one if it started while this one runs. */
function startAfterwards(program: string) {
  const wait = 'while kill -0 "$0" 2>/dev/null; do sleep 0.1; done; exec "$1"'
  spawn('/bin/sh', ['-c', wait, String(process.pid), program], { detached: true, stdio: 'ignore' }).unref()
}
