import { accessSync, constants } from 'node:fs'
import { dirname } from 'node:path'

/** Why a copy cannot put a new build in its own place, as the offer says it. */
export const NOT_IN_PLACE = {
  development: 'This is a development run, which has nothing to replace.',
  mountedVolume:
    'This copy is running from the disk image, which cannot be changed. Move it to Applications and it will update itself from then on.',
  translocated:
    'macOS is running this copy from a protected location because it was never moved. Move it to Applications and it will update itself from then on.',
  notWritable: 'This copy is in a folder you cannot change, so it cannot replace itself.',
  packageManager:
    "This copy was installed as a package, which the app does not replace behind your package manager's back.",
  platform: 'This copy cannot replace itself on this system.',
} as const

export type NotInPlace = keyof typeof NOT_IN_PLACE

export interface Installation {
  readonly packaged: boolean
  readonly platform: string
  readonly executable: string
  /** The file that holds the whole application, where it runs from one. */
  readonly appImage?: string | undefined
}

/** Why this copy cannot replace itself; nothing when it can. */
export function selfReplacement({
  packaged,
  platform,
  executable,
  appImage,
}: Installation): NotInPlace | undefined {
  if (!packaged) return 'development'
  if (platform === 'win32') return undefined
  if (platform === 'linux') return appImage ? notWritableBeside(appImage) : 'packageManager'
  if (platform !== 'darwin') return 'platform'

  const bundle = /^.*?\.app(?=\/Contents\/MacOS\/)/.exec(executable)?.[0] ?? executable
  if (bundle.startsWith('/Volumes/')) return 'mountedVolume'
  if (bundle.includes('/AppTranslocation/')) return 'translocated'
  return notWritableBeside(bundle)
}

/** A new build is written beside the present one before it takes its name. */
function notWritableBeside(program: string): 'notWritable' | undefined {
  try {
    accessSync(dirname(program), constants.W_OK)
    return undefined
  } catch {
    return 'notWritable'
  }
}
