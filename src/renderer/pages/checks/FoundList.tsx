import { useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useDraft } from '#renderer/kit/drafts/useDraft.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { FilterWords } from '#renderer/kit/list/FilterWords.tsx'
import { List } from '#renderer/kit/list/List.tsx'
import { listed } from '#renderer/kit/list/listView.ts'
import { findingKind } from '#renderer/model/checks/checkCatalogue.ts'
import type { CheckInstance } from '#renderer/model/findings/checkInstances.ts'
import type { CheckRow } from '#renderer/model/findings/checksByCategory.ts'
import { foundGroups } from '#renderer/model/findings/workSections.ts'
import { walkable, walkTo } from '#renderer/records/findings/checkWalk.ts'
import { FindingActions } from '#renderer/records/findings/FindingActions.tsx'
import { useCheckMarking } from '#renderer/records/findings/useCheckMarking.ts'
import { useScopeNames } from '#renderer/records/scopeFields/useScopeNames.ts'
import { useChoose, usePlace } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { usePlaceListView } from '#renderer/shell/places/usePlaceListView.ts'

import { subjectWord } from './checkWords.ts'
import { foundColumns, foundReaders, subjectOf } from './foundRows.ts'
import { MarkForm } from './MarkForm.tsx'

const GROUP_LABEL = {
  role: 'checks.foundBy.role',
  unitType: 'checks.foundBy.unitType',
  master: 'checks.foundBy.master',
} as const

/** What a check found and nobody accepted. The one that is open is put right on the spot, or where it lies. */
export function FoundList({ row, asked }: { readonly row: CheckRow; readonly asked: string | undefined }) {
  const { t } = useStrings()
  const { services, tree } = useParts()
  const choose = useChoose()
  const [view, setView] = usePlaceListView()
  const marking = useCheckMarking()
  const [opened, open] = useState(asked)
  const [ticked, tick] = useState<ReadonlySet<string>>(new Set())
  const [reason, setReason] = useState('')
  const endDraft = useDraft(reason.trim() !== '')

  const { shown } = row
  const nameOfScope = useScopeNames()
  const checked = shown.filter(({ id }) => ticked.has(id))
  const isMarkable = (instance: CheckInstance) => marking.markableIn(instance) !== undefined
  const mayTick = shown.some(isMarkable)
  const groups = listed(shown, view, foundReaders(nameOfScope))
  const left = groups.reduce((sum, { rows }) => sum + rows.length, 0)

  /** Which check comes first changes with what is put right, and the person stays on this one. */
  const stay = () => choose({ id: row.key })

  async function mark(instances: readonly CheckInstance[]) {
    stay()
    const marks = await marking.markAll(instances, reason)
    // What did not land keeps its ticks and its reason, for another try.
    if (marks.length === 0) return
    endDraft()
    setReason('')
    tick(new Set())
    services.toasts.notify(t('checks.marked', { count: marks.length }), 'success', {
      undo: { onPress: () => void marking.takeBackAll(marks), shared: true },
    })
  }
  const form = { reason, onReason: setReason }

  return (
    <>
      <FilterWords
        findLabel={t('checks.findIn', { count: shown.length })}
        find={view.find}
        onFind={(find) => setView({ ...view, find, select: row.key })}
        groups={foundGroups(shown).map((id) => ({ id, label: t(GROUP_LABEL[id]) }))}
        group={view.group}
        onGroup={(group) => setView({ ...view, group, select: row.key })}
        shown={{ count: left, total: shown.length }}
      />
      <List
        wrap={shown.some(({ subject }) => subject === undefined)}
        label={t('checks.foundLabel')}
        rowGuide="checks.instance"
        itemLabel={t(subjectWord(row, tree.index))}
        itemSortable
        columns={foundColumns(row, t)}
        sort={view.sort}
        onSort={(sort) => setView({ ...view, sort, select: row.key })}
        selectedId={opened}
        onOpen={(id) => {
          stay()
          open(id === opened ? undefined : id)
        }}
        {...(mayTick && { checked: new Set(checked.map(({ id }) => id)), onCheckedChange: tick })}
        bulkActions={<MarkForm {...form} count={checked.length} onMark={() => void mark(checked)} />}
        empty={<p role="status">{t('checks.noneMatch')}</p>}
        groups={groups.map(({ id, label, rows }) => ({
          id,
          label,
          rows: rows.map((instance) => ({
            id: instance.id,
            text: subjectOf(instance),
            cells: { role: instance.role, under: instance.under, master: nameOfScope(instance.scope) },
            attributes: { 'data-finding': findingKind(instance.key) },
            actions: instance.id === opened && (
              <OpenFinding key={instance.id} instance={instance}>
                {isMarkable(instance) &&
                  ((onCancel) => (
                    <MarkForm {...form} count={1} onMark={() => void mark([instance])} onCancel={onCancel} />
                  ))}
              </OpenFinding>
            ),
          })),
        }))}
      />
    </>
  )
}

interface OpenFindingProps {
  readonly instance: CheckInstance
  /** The form that accepts it, where the person may. */
  readonly children: ((onCancel: () => void) => React.ReactNode) | false
}

function OpenFinding({ instance, children: formWith }: OpenFindingProps) {
  const { t } = useStrings()
  const { moves } = useParts()
  const { scope: home } = usePlace()
  const [isMarking, setIsMarking] = useState(false)
  const [openable] = walkable({ shown: [instance] })
  return (
    <div className="checks__open">
      <p>{instance.text}</p>
      <div>
        <FindingActions instance={instance} />
        {openable && (
          <Button onClick={() => moves.go(walkTo(openable, home))}>
            {t(openable.opens.page === 'element' ? 'register.openOnBoard' : 'checks.openWhereFixed')}
          </Button>
        )}
        {formWith && !isMarking && (
          <Button variant="quiet" data-guide="findings.markIntended" onClick={() => setIsMarking(true)}>
            {t('check.mark.open')}
          </Button>
        )}
      </div>
      {formWith && isMarking && formWith(() => setIsMarking(false))}
    </div>
  )
}
