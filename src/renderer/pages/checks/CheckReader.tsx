import { PANEL_HELP } from '#renderer/kit/guide/helpTopics.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Mark } from '#renderer/kit/marks/Mark.tsx'
import { Panel } from '#renderer/kit/panels/Panel.tsx'
import { isMarkable } from '#renderer/model/checks/checkCatalogue.ts'
import { CHECK_CATEGORY_LABEL, CHECK_WEIGHT_LABEL } from '#renderer/model/checks/checkLabels.ts'
import type { CheckRow } from '#renderer/model/findings/checksByCategory.ts'
import { useScopeNames } from '#renderer/records/scopeFields/useScopeNames.ts'
import { useChoose, usePlace } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { AcceptedList } from './AcceptedList.tsx'
import { FoundList } from './FoundList.tsx'

interface CheckReaderProps {
  readonly row: CheckRow
  /** The finding that is open at first. */
  readonly asked: string | undefined
}

/** One check: what it is for, what it found, and what of that was accepted as intended. */
export function CheckReader({ row, asked }: CheckReaderProps) {
  const { t } = useStrings()
  const { tab } = usePlace()
  const choose = useChoose()
  const { entry, shown, marked, counted } = row
  const mayAccept = isMarkable(row.key)
  const shownTab = mayAccept && tab === 'accepted' ? tab : 'found'

  return (
    <Panel
      kind={`${t(CHECK_WEIGHT_LABEL[entry.weight].name)} · ${t(CHECK_CATEGORY_LABEL[entry.category])}`}
      kindIcon={<Mark kind={entry.weight} />}
      name={t(entry.name)}
      helpAt={PANEL_HELP.check}
      tabs={[
        { value: 'found', label: t('checks.tabFound'), ...(counted && { count: shown.length }) },
        ...(mayAccept ? [{ value: 'accepted', label: t('checks.tabAccepted'), count: marked.length }] : []),
      ]}
      tab={shownTab}
      onTab={(next) => choose({ tab: next === 'found' ? undefined : next })}
    >
      <div className="checks__why" aria-live="polite">
        <p>{t(entry.why)}</p>
        <p>
          <strong>{t('check.list.how')}:</strong> {t(entry.how)}
        </p>
        {counted && row.partly && <p className="checks__quiet">{t('checks.notAllAsked')}</p>}
        {!mayAccept && <p className="checks__quiet">{t('check.mark.never')}</p>}
      </div>
      {!counted ? (
        <NotCounted row={row} />
      ) : shownTab === 'accepted' ? (
        <AcceptedList row={row} />
      ) : shown.length === 0 ? (
        <p className="checks__quiet">{t('checks.none')}</p>
      ) : (
        <FoundList row={row} asked={asked} />
      )}
    </Panel>
  )
}

/** Nobody can say here whether it finds anything. */
function NotCounted({ row }: { readonly row: CheckRow }) {
  const { t } = useStrings()
  const { tree } = useParts()
  const nameOfScope = useScopeNames()
  if (!row.unread) return <p>{t('checks.notAllAsked')}</p>
  const scopes = tree.index.unread().map(nameOfScope).join(', ')
  return <p>{t('checks.notAllRead', { scopes })}</p>
}
