import type { OpenedWorkingFile, WorkingFileRefused } from '#renderer/model/repositories/interchange.ts'

import { accountOfNamed, withPictureNames } from './namedPictures.ts'
import { openArchive } from './openArchive.ts'
import { openDocument } from './openDocument.ts'
import { isZip } from './readZip.ts'

/** Reads a file as if its top scope came to lie at the address. Whatever the bytes are, it answers. */
export async function openWorkingFile(
  bytes: Uint8Array,
  at: string,
): Promise<OpenedWorkingFile | WorkingFileRefused> {
  const opened = isZip(bytes) ? await openArchive(bytes, at) : openDocument(bytes, at)
  if ('refused' in opened) return opened

  const found = [opened.top, ...opened.rest]
  const named = found.map(withPictureNames)
  if (named.every((scope, index) => scope === found[index])) return opened

  const [top, ...rest] = named
  const account = opened.account && (await accountOfNamed(opened.account, found, named))
  return { ...opened, top: top!, rest, ...(account && { account }) }
}
