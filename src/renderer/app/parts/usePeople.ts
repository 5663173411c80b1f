import { useCallback } from 'react'

import { today } from '#renderer/model/kinds/storedDays.ts'
import type { AppProps } from '#renderer/shell/parts/appProps.ts'
import type { OpenSession } from '#renderer/shell/parts/moves.ts'
import type { Failed } from '#renderer/shell/parts/useShellServices.ts'
import { type PeopleRegister, usePeopleRegister } from '#renderer/shell/people/usePeopleRegister.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'
import type { ShellTreeIndex } from '#renderer/shell/tree/useTreeIndex.ts'

interface PeopleGiven {
  readonly openSession: () => OpenSession | undefined
  readonly tree: ShellTreeIndex
  readonly failed: Failed
  readonly treeChanged: () => void
}

/** The people whom the open source keeps. */
export function usePeople(
  { repositories, readsOnly, people, documents, hostControls }: AppProps,
  { tree, openSession, failed, treeChanged }: PeopleGiven,
): PeopleRegister {
  const latest = useLatest({ documents, hostControls, failed })
  return usePeopleRegister({
    repositories,
    source: people,
    index: tree.answered > 0 ? tree.index : undefined,
    readOnly: readsOnly?.() === true,
    openScope: openSession,
    today,
    failed,
    onTreeChanged: treeChanged,
    readText: useCallback((file: File) => latest.current.documents.readText(file), [latest]),
    copyText: useCallback(
      (text: string) =>
        latest.current.hostControls
          .copyText(text)
          .catch((cause: unknown) => latest.current.failed('people.copy', cause)),
      [latest],
    ),
  })
}
