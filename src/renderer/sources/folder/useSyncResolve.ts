/*
 * Ends a parting between the folder and its remote by taking one side. Whether they have parted
 * comes from `own` by subscription, while the working flag is local to the hook. A choice flushes
 * first, then resolves, and then either settles or notifies why it was refused.
 */
import { useState, useSyncExternalStore } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { snapshotsTaken } from '#renderer/shell/sources/snapshotsTaken.ts'
import type { SourceScreenProps } from '#renderer/shell/sources/sourceScreens.ts'
import type { FolderOwn } from '#renderer/storage/folder/sync/folderOwn.ts'
import { reasonIn } from '#shared/words/reasonOf.ts'

import { syncReason } from './syncWords.ts'

export interface SyncProps extends Pick<SourceScreenProps, 'flush' | 'notify' | 'reread'> {
  readonly own: FolderOwn
}

/** Whether the folder and its remote have parted, and the two ways to end it. */
export function useSyncResolve({ own, notify, reread, flush }: SyncProps) {
  const { t } = useStrings()
  const isParted = useSyncExternalStore(own.onParted, own.isParted)
  const [isWorking, setWorking] = useState(false)

  const resolve = async (side: 'theirs' | 'ours') => {
    if (!own.sync) return
    setWorking(true)
    try {
      // Inside the `try`, so a flush that fails ends in the catch and no side is taken.
      await flush()
      const outcome = await own.sync.resolve(side)
      if (outcome === 'done') settled(side)
      else notify(t('sync.resolveRefused', { reason: syncReason(outcome, t) }), 'warning')
    } catch (cause) {
      own.report('sync.resolve', cause)
      notify(t('sync.resolveRefused', { reason: reasonIn(cause, t) }), 'error')
    }
    // Reached after a refusal or a failure too, since the catch does not rethrow.
    setWorking(false)
  }

  function settled(side: 'theirs' | 'ours') {
    // Either way the history has the remote's snapshots now.
    snapshotsTaken.tell()
    if (side === 'theirs') {
      notify(t('sync.tookTheirs'), 'info')
      reread()
    } else {
      notify(t('sync.keptOurs'), 'info')
      // Not awaited: the working flag clears without waiting for the push, which therefore needs
      // its own catch.
      own.pushIfWanted().catch((cause: unknown) => own.report('sync.push', cause))
    }
  }
  return { isParted, isWorking, resolve: (side: 'theirs' | 'ours') => void resolve(side) }
}
