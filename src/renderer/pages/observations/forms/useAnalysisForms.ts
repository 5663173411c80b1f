import { useCallback, useMemo, useState } from 'react'

import type { DraftSurface } from '#renderer/kit/drafts/heldDrafts.ts'
import { leaveWithDrafts } from '#renderer/kit/drafts/leaveWithDrafts.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'

import type { LinkRequest } from '../readers/readerContext.ts'
import type { OpenForm } from './FormPanel.tsx'
import type { AcrossRequest } from './linkChoices.ts'

interface FormPlace {
  /** The surface of the form, and of the record that is read in the same place. */
  readonly record: DraftSurface
  readonly form: OpenForm | undefined
  readonly openForm: (form: OpenForm | undefined) => void
}

/** The forms of the page, which stand where a record is read. */
export function useAnalysisForms({ record, form, openForm }: FormPlace, opened: () => void) {
  const latest = useLatest(opened)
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
    [record, openForm],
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
  }, [offTheRecord, openForm, latest])
  return { form, openForm, linking, link, offTheRecord, ...ways }
}
