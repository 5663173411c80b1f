import { useEffect, useEffectEvent, useMemo, useState } from 'react'

import { useDraftSurface } from '#renderer/kit/drafts/DraftArea.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { pointedOn, useComments } from '#renderer/records/comments/commentsContext.ts'
import { useScopeNames } from '#renderer/records/scopeFields/useScopeNames.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { usePlace } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'
import { useSteady } from '#renderer/shell/places/useSteady.ts'

import { explainedAboveIn } from './analysis/explainedAbove.ts'
import { NO_FILTERS } from './filters/applyFilters.ts'
import { useFilterChoice } from './filters/useFilterChoice.ts'
import type { OpenForm } from './forms/FormPanel.tsx'
import { useAnalysisForms } from './forms/useAnalysisForms.ts'
import { useLifecycle } from './lifecycle/useLifecycle.tsx'
import { type AskedStep, recordAsks } from './menus/recordAsks.ts'
import { recordLinkOf, recordsAway } from './opening/recordLinks.ts'
import { useOpening } from './opening/useOpening.ts'
import type { ReaderContext } from './readers/readerContext.ts'
import type { HeldRecord } from './readers/selectedRecord.ts'
import { useOpenAnalysis } from './useOpenAnalysis.ts'
import { useWhatFollows } from './useWhatFollows.ts'

/** Where the page stands, what its parts may ask for, and what they have asked. */
export function useObservationsPage() {
  const { t, language } = useStrings()
  const { scope: here } = usePlace()
  const { model, indexed, readOnly } = useScopeSession()
  const nameOfScope = useScopeNames()
  const follows = useWhatFollows()
  const { moves, share, todayDay: today, tree } = useParts()
  const { index } = tree
  const { go } = moves
  const { work, below, analyses, nameOf, commit, changeBelow } = useOpenAnalysis()

  const [full, setFull] = useState(false)
  const filters = useFilterChoice()
  const record = useDraftSurface()
  const [form, openForm] = useState<OpenForm>()
  const opening = useOpening(work, below, (key) => {
    setFull(false)
    // What follows a recording is only an offer, and would hide the record.
    if (key !== undefined && form?.form === 'recorded') openForm(undefined)
    // Somebody who is led to a record would not find it among others.
    filters.setFilters(({ about }) => ({ ...NO_FILTERS, ...(key === undefined && about && { about }) }))
  })
  const forms = useAnalysisForms({ record, form, openForm }, () => {
    setFull(false)
    // In a list a record is read over the page, where it would hide the form.
    if (opening.lens === 'list') opening.select(undefined)
  })
  usePointedInFull(opening.selected, () => setFull(true))
  const { offTheRecord, openLink } = forms
  const [editing, edit] = useState<string>()

  const [asked, ask] = useState<AskedStep>()
  const [askedPanel, setAskedPanel] = useState<ReaderContext['asked']>()
  const { dialogs, ...steps } = useLifecycle({ work, commit, changeBelow, today, nameOf })
  const latest = useLatest({ opening, share })
  const lifecycle = useSteady(steps)

  // The same until something of the analysis changes, so that lists and pictures are not drawn again for less.
  const reader = useMemo((): ReaderContext => {
    const openKey = (key: string) =>
      offTheRecord(() => {
        latest.current.opening.select(key)
        setAskedPanel(undefined)
      })
    const openScope = (path: string, id?: string) =>
      go({ scope: path, page: 'observations', ...(id !== undefined && { id }) })
    const absorbedAbove = index.absorbedFrom(here)
    return {
      here,
      work,
      below,
      decisions: model.decisions ?? [],
      plans: model.transitions ?? [],
      explainedAbove: explainedAboveIn(index, work),
      readOnly,
      today,
      t,
      language,
      nameOf,
      nameOfScope,
      elementName: (id) => (indexed().elements.get(id) ?? index.lookup(id))?.name ?? id,
      ...recordsAway({ here, everywhere: analyses, absorbedAbove, nameOfScope, openKey, openScope }),
      commit,
      ...(changeBelow && { changeBelow }),
      lifecycle,
      ask: recordAsks(ask, { readOnly, hasOthers: index.scopes().some((path) => path !== here) }),
      ...(!readOnly && { openLink, edit }),
      openKey,
      openScope,
      copyLink: (held) =>
        latest.current.share.shareTo(recordLinkOf(held, here, latest.current.opening.stage)),
      askPanel(key, panel) {
        if (latest.current.opening.selectedKey !== key) openKey(key)
        setAskedPanel(panel && { key, panel })
      },
      ...(askedPanel && { asked: askedPanel }),
      ...follows,
    }
  }, [
    here,
    work,
    below,
    analyses,
    model,
    index,
    readOnly,
    today,
    t,
    language,
    nameOf,
    nameOfScope,
    indexed,
    commit,
    changeBelow,
    lifecycle,
    askedPanel,
    follows,
    go,
    offTheRecord,
    openLink,
    latest,
  ])

  return { reader, opening, filters, record, forms, full, setFull, editing, edit, asked, ask, dialogs }
}

/** A preview leaves out what people say about the record, and somebody may have asked for just that. */
function usePointedInFull(held: HeldRecord | undefined, openInFull: () => void): void {
  const access = useComments()
  const open = useEffectEvent(() => {
    if (held && pointedOn(access, { kind: held.kind, id: held.record.id }) !== undefined) openInFull()
  })
  useEffect(() => open(), [access?.pointed])
}
