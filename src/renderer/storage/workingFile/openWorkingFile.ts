import { isWithinScope, joinScopePath } from '#renderer/model/kinds/scopePaths.ts'
import type {
  CarriedScope,
  OpenedWorkingFile,
  WorkingFileRefused,
} from '#renderer/model/repositories/interchange.ts'
import { carryAddresses } from '#renderer/model/scopes/carryAddresses.ts'

import { relativeTo } from './manifest.ts'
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

/** The scopes of a file name each other by the places that they had, and are to find each other where they come to lie. */
function namedFrom({ top, rest, account }: OpenedWorkingFile, at: string): readonly CarriedScope[] {
  const scopes = [top, ...rest]
  const from = account?.top
  if (from === undefined || from === at) return scopes
  const inFile = new Set(account?.scopes.map(({ path }) => path))
  const carry = (address: string) => {
    const place = relativeTo(from, address)
    return isWithinScope(address, from) && inFile.has(place) ? joinScopePath(at, place) : address
  }
  return scopes.map((scope) => carryAddresses(scope, carry))
}
