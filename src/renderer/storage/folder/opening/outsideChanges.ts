import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'

import { isFormatPath } from '../../folderFormat/layout.ts'
import type { Diagnostics } from '../scopes/scopeReading.ts'
import type { FolderChannel } from './folderOpening.ts'

/** Tells when somebody else has changed a scope, or with `wholeTree` anything that lies below it. */
export function outsideChanges({ files, ours }: FolderChannel, root: string, diagnostics: Diagnostics) {
  return (address: string, changed: () => void, wholeTree = false): (() => void) => {
    files.watch(root).catch((cause: unknown) => {
      const message = 'the folder cannot be watched'
      diagnostics.report({ level: 'warn', where: 'workingDirectory', message, cause })
    })
    const start = address === ROOT_SCOPE ? '' : `${address}/`
    let isOver = false
    const stop = files.onChanged((change) => {
      if (change.root !== root) return
      // The watch has ended, and may have missed whatever happened last.
      if (change.path === '') return changed()
      if (!change.path.startsWith(start)) return
      if (wholeTree) return changed()
      if (!isFormatPath(change.path.slice(start.length))) return
      void ours(change).then((isOurs) => {
        if (!isOurs && !isOver) changed()
      })
    })
    return () => {
      isOver = true
      stop()
    }
  }
}
