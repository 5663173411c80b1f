import './checks.css'
import { useState } from 'react'

import { useLeaveSurface } from '#renderer/kit/drafts/leaveWithDrafts.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PageDialog } from '#renderer/kit/pages/PageDialog.tsx'
import { PageState } from '#renderer/kit/pages/PageState.tsx'
import type { CheckRow } from '#renderer/model/findings/checksByCategory.ts'
import { firstAccepted, firstCheck } from '#renderer/model/findings/workSections.ts'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import { type HomeChecks, useHomeChecks } from '#renderer/records/findings/useHomeChecks.ts'
import { useScopeNames } from '#renderer/records/scopeFields/useScopeNames.ts'
import { useAsked, useChoose, usePlace } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { usePlaceListView } from '#renderer/shell/places/usePlaceListView.ts'

import { CheckList } from './CheckList.tsx'
import { CheckReader } from './CheckReader.tsx'
import { ChecksHead } from './ChecksHead.tsx'

/** How every check stands over a scope and those below it, and what the one picked has found. */
export function ChecksPage() {
  const { t } = useStrings()
  const { moves } = useParts()
  const { scope } = usePlace()
  const checks = useHomeChecks(scope, { whole: true })
  return (
    <PageDialog aria-label={t('checks.title')} onClose={moves.close}>
      <div className="checks">
        <ChecksHead checks={checks} />
        {checks ? <Checks checks={checks} /> : <PageState state="loading" />}
      </div>
    </PageDialog>
  )
}

function Checks({ checks }: { readonly checks: HomeChecks }) {
  const { categories } = checks
  const { tab } = usePlace()
  const choose = useChoose()
  const leave = useLeaveSurface()
  const [view, setView] = usePlaceListView()
  /** The finding that whoever came here asked for. */
  const [asked, setAsked] = useState<string>()
  useAsked(true, ({ select }) => setAsked(select))

  const every = categories.flatMap(({ rows }) => rows)
  const first =
    tab === 'accepted' ? (firstAccepted(categories) ?? firstCheck(categories)) : firstCheck(categories)
  const current = every.find(({ key }) => key === view.select) ?? every.find(({ key }) => key === first)

  function pick({ key, shown, marked }: CheckRow) {
    setAsked(undefined)
    setView({ ...view, select: key, find: '', group: null, sort: null })
    choose({ tab: shown.length === 0 && marked.length > 0 ? 'accepted' : undefined })
  }

  return (
    <div className="checks__body">
      <CheckList checks={checks} current={current} onPick={(row) => leave(() => pick(row))} />
      {current ? (
        <CheckReader key={`${current.key} ${asked}`} row={current} asked={asked} />
      ) : (
        <AllClear rows={every} />
      )}
    </div>
  )
}

function AllClear({ rows }: { readonly rows: readonly CheckRow[] }) {
  const { t } = useStrings()
  const { tree } = useParts()
  const { scope } = usePlace()
  const nameOfScope = useScopeNames()
  const unread = tree.index.unread()
  if (unread.length > 0) {
    const scopes = unread.map(nameOfScope).join(', ')
    return <PageState state="empty" title={t('checks.nothing')} body={t('checks.notAllRead', { scopes })} />
  }
  if (rows.some(({ counted }) => !counted)) {
    return <PageState state="empty" title={t('checks.nothing')} body={t('checks.notAllAsked')} />
  }
  const title =
    scope === ROOT_SCOPE ? t('checks.clearTitleWhole') : t('checks.clearTitle', { scope: nameOfScope(scope) })
  return <PageState state="empty" title={title} body={t('checks.clearBody', { ran: rows.length })} />
}
