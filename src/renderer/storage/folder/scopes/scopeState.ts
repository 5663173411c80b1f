import type { ScopeState } from '#renderer/model/repositories/repositories.ts'
import { bareScope, type ScopeSummary } from '#renderer/model/scopes/scopeSummary.ts'
import { fingerprint } from '#shared/files/fingerprint.ts'
import { byId } from '#shared/order.ts'

import type { FolderSnapshot } from '../../folderFormat/folderSnapshot.ts'
import { DOCS_FOLDER, SCOPE_FILE } from '../../folderFormat/layout.ts'
import { namesInDocuments } from '../../folderFormat/records/namesInDocuments.ts'
import type { ScopeHeader } from '../../folderFormat/scopeHeader.ts'
import { pictureFiles, type PictureLibrary } from '../pictures/libraryFromRows.ts'

/** A scope as the tree of a folder has it. */
export interface FolderNode {
  readonly id: string
  readonly address: string
  /** Empty for an organisation whose folder has no header yet. */
  readonly header: ScopeHeader
  readonly summary: ScopeSummary
  readonly updatedAt?: string
  /** Why the header of the organisation does not read, so that it does not pass for an empty one. */
  readonly unread?: 'broken' | 'later'
}

/** The files of a scope that gave it nothing. Whoever copies the scope elsewhere has to say that they stay behind. */
export type FolderState = ScopeState & Pick<FolderSnapshot, 'unread'>

/** What the app is told of a scope; without a snapshot it is an organisation that nobody has written to yet. */
export function stateFrom(
  { id, address, header, summary, unread: why }: FolderNode,
  snapshot: FolderSnapshot | undefined,
  library: PictureLibrary,
  revision: string,
): FolderState {
  const scope: FolderSnapshot = snapshot ?? bareScope(address, summary.name)
  const { model, kind, unitTypeId, client, links, relevantTo, logoLibrary, updatedAt } = scope
  const unreadable = why ? [SCOPE_FILE] : scope.unreadable
  const { activeDiagramId } = header
  // A page that describes no element is somebody's own, such as the guide of a code repository.
  const unread = scope.unread?.filter((path) => !path.startsWith(`${DOCS_FOLDER}/`)) ?? []
  return {
    id,
    address: address.normalize('NFC'),
    revision,
    ...(updatedAt !== undefined && { updatedAt }),
    ...(unreadable?.length && { unreadable: [...unreadable] }),
    ...(why === 'later' && { later: true as const }),
    ...(unread.length > 0 && { unread }),
    model: {
      ...namesInDocuments(model, pictureFiles(library).nameOf),
      ...(scope.unreadRecords && { unread: scope.unreadRecords }),
    },
    images: library.map(({ entry }) => ({ ...entry })),
    ...(kind !== undefined && { kind }),
    ...(unitTypeId !== undefined && { unitTypeId }),
    ...(client !== undefined && { client }),
    ...(links !== undefined && { links }),
    ...(relevantTo !== undefined && { relevantTo }),
    ...(typeof activeDiagramId === 'string' && activeDiagramId !== '' && { activeDiagramId }),
    ...(logoLibrary.length > 0 && { logoLibrary }),
  }
}

/** Moves with the scope's files, with its place, and with every picture, whose files are no part of `stored`. */
export function revisionOf(address: string, stored: string | undefined, library: PictureLibrary): string {
  const pictures = library.map(({ entry }) => `${entry.name}\0${entry.contentAddress}`).toSorted(byId)
  return fingerprint(['scope', address, stored ?? '', ...pictures])
}
