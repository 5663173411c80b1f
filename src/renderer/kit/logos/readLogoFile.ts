import { claimKey } from '#renderer/model/lists/ids.ts'
import type { LogoEntry } from '#renderer/model/scopes/scopeContent.ts'
import { ShellError } from '#shared/words/shellError.ts'

import { isLogoPicture, UPLOADED_KEY_PREFIX } from './logoLibrary.ts'

const MAX_LOGO_BYTES = 200 * 1024
export const ALLOWED_TYPES: readonly string[] = ['image/svg+xml', 'image/png']

/** Why a file did not become a logo, for the person to read. */
class LogoError extends ShellError {
  override name = 'LogoError'
}

type LogoFile = Pick<File, 'name' | 'type' | 'size'>

/** The logo that a file becomes, named by a key that it takes from then on; fails with a `LogoError`. */
export async function readLogoFile<F extends LogoFile>(
  file: F,
  taken: Set<string>,
  readAsDataUrl: (file: F) => Promise<string>,
): Promise<LogoEntry> {
  if (!ALLOWED_TYPES.includes(file.type)) throw new LogoError('shell.logoBadType')
  if (file.size > MAX_LOGO_BYTES) {
    const kibibytes = (bytes: number) => Math.round(bytes / 1024)
    throw new LogoError('shell.logoTooBig', { size: kibibytes(file.size), max: kibibytes(MAX_LOGO_BYTES) })
  }

  const url = await readAsDataUrl(file).catch(() => '')
  if (!isLogoPicture({ url })) throw new LogoError('shell.logoUnreadable')
  const label = logoLabel(file.name)
  return { key: `${UPLOADED_KEY_PREFIX}${claimKey(label, taken)}`, label, url }
}

function logoLabel(fileName: string): string {
  return fileName.replace(/\.[^.]*$/, '').trim() || 'Logo'
}
