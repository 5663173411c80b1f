import { useMemo } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { RecordListName } from '#renderer/model/kinds/recordLists.ts'
import { isWithinScope } from '#renderer/model/kinds/scopePaths.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { useFrame, useFrameStore } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { plural } from '#shared/words/translate.ts'

import { useScopeNames } from '../scopeFields/useScopeNames.ts'

/** Names the files of the records that did not read, while the rest of the scope can be changed. */
export function useUnreadBand(unread: StoredModel['unread']) {
  const { t } = useStrings()
  return useMemo(() => {
    const files = Object.values(unread ?? {}).flatMap((records) => records.map(({ file }) => file))
    if (files.length === 0) return []
    const title = t('shell.unreadRecords', { files: files.join(', ') })
    return [{ id: 'unreadRecords', tone: 'finding' as const, title }]
  }, [unread, t])
}

/** What a page says in place of having none of these records yet, where some or the scope itself did not read. */
export function useUnreadInstead(...lists: readonly RecordListName[]) {
  const { t } = useStrings()
  const { unread } = useScopeSession().model
  const { unreadable = [] } = useFrame(useFrameStore(), 'open') ?? {}
  const isMissing = unreadable.length > 0 || lists.some((list) => unread?.[list] !== undefined)
  return isMissing ? { title: t('kit.state.unreadable'), body: t('kit.state.unreadableBody') } : undefined
}

/** What a page over several scopes says in place of having nothing yet, where some of them did not read. */
export function useUnreadWithin(home: string) {
  const { t } = useStrings()
  const nameOfScope = useScopeNames()
  const unread = useParts()
    .tree.index.unread()
    .filter((path) => isWithinScope(path, home))
  if (unread.length === 0) return undefined
  const keys = { one: 'org.unreadableOne', other: 'org.unreadableOther' }
  const paths = unread.map(nameOfScope).join(', ')
  return { title: plural(t, keys, unread.length, { paths }), body: undefined }
}
