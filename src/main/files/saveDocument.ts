import { basename } from 'node:path'

import { addRecentDocument } from '#desktop/recentDocuments.ts'
import type { AppWindow } from '#desktop/runtime.ts'

import { log } from '../log/hostLog.ts'
import { writeWhole } from './writeWhole.ts'

interface Document {
  /** May be a path; its last segment is suggested. */
  readonly name: string
  readonly bytes: Uint8Array
  readonly mediaType: unknown
}

/** Writes a document where the person chooses, and answers its name there; false when they do not. */
export async function saveDocument(
  window: AppWindow,
  { title, application }: { readonly title: string; readonly application: string },
  { name, bytes, mediaType }: Document,
): Promise<string | false> {
  const asked = Date.now()
  const path = await window.chooseSave({ title, name: name.split(/[/\\]/).at(-1)! })
  if (path === undefined) {
    log('files', `saveDocument: ${bytes.length} bytes, cancelled after ${Date.now() - asked} ms`)
    return false
  }
  await writeWhole(path, bytes)
  if (typeof mediaType === 'string' && path.endsWith('.tolmar')) {
    await addRecentDocument({ path, mediaType, application }).catch((cause: unknown) =>
      log('files', `a saved document did not join the recent ones: ${String(cause)}`),
    )
  }
  return basename(path)
}
