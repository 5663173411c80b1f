import { useCallback, useMemo, useState } from 'react'

import type { DraftSurface } from '#renderer/kit/drafts/heldDrafts.ts'
import { leaveWithDrafts } from '#renderer/kit/drafts/leaveWithDrafts.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'

import type { LinkRequest } from '../readers/readerContext.ts'
import type { OpenForm } from './FormPanel.tsx'
import type { AcrossRequest } from './linkChoices.ts'

/** The forms of the page, which stand where a record is read. `record` is the surface of both. */
export function useAnalysisForms(record: DraftSurface, opened: () => void) {
  const latest = useLatest(opened)
  const [form, openForm] = useState<OpenForm>()
  const [linking, link] = useState<AcrossRequest>()
  /** Asks about typed words before the record goes, or the form. */
  const offTheRecord = useCallback(
    (go: () => void) =>
      leaveWithDrafts(
        () => {
          openForm(undefined)
          go()
        },
        { surface: record },
      ),
    [record],
  )
  const ways = useMemo(() => {
    const begin = (next: OpenForm) =>
      offTheRecord(() => {
        openForm(next)
        latest.current()
      })
    return {
      openNew: () => begin({ form: 'new' }),
      /** Asks one why of several observations of a scope. */
      askGroup: (ids: readonly string[], scope?: string) =>
        begin({ form: 'why', ask: { mode: 'cause', ids, scope } }),
      openLink({ mode, id, scope, existing }: LinkRequest) {
        if (mode === 'org' || mode === 'local') {
          link({ mode, id, ...(scope !== undefined && { scope }) })
        } else begin({ form: 'why', ask: { mode, ids: [id], scope, existing } })
      },
    }
  }, [offTheRecord, latest])
  return { form, openForm, linking, link, offTheRecord, ...ways }
}
