import { ROOT_SCOPE, joinScopePath } from '#renderer/model/kinds/scopePaths.ts'
import type {
  CarriedScope,
  OpenedWorkingFile,
  WorkingFileRefused,
} from '#renderer/model/repositories/interchange.ts'
import { carryAddresses } from '#renderer/model/scopes/carryAddresses.ts'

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
  const named = namedFrom(opened, at).map(withPictureNames)
  if (named.every((scope, index) => scope === found[index])) return opened

  const [top, ...rest] = named
  const account = opened.account && (await accountOfNamed(opened.account, found, named))
  return { ...opened, top: top!, rest, ...(account && { account }) }
}

/** The scopes of a file name each other by their places in it, and are to find each other where they come to lie. */
function namedFrom({ top, rest, account }: OpenedWorkingFile, at: string): readonly CarriedScope[] {
  const scopes = [top, ...rest]
  if (at === ROOT_SCOPE || !account) return scopes
  const inFile = new Set(account.scopes.map(({ path }) => path))
  return scopes.map((scope) =>
    carryAddresses(scope, (address) => (inFile.has(address) ? joinScopePath(at, address) : address)),
  )
}
