import { useMemo, useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { GuidanceEmpty } from '#renderer/kit/guidance/GuidanceEmpty.tsx'
import { GuidanceFrame } from '#renderer/kit/guidance/GuidanceFrame.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { List } from '#renderer/kit/list/List.tsx'
import { ListPage } from '#renderer/kit/list/ListPage.tsx'
import { filterOf, FRESH_VIEW, type ListView } from '#renderer/kit/list/listView.ts'
import { PageDialog } from '#renderer/kit/pages/PageDialog.tsx'
import { PageState } from '#renderer/kit/pages/PageState.tsx'
import type { PrincipleReference } from '#renderer/model/kinds/principle.ts'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import { usePrinciples } from '#renderer/records/principles/principlesContext.ts'
import { useUnreadInstead } from '#renderer/records/unread/unreadRecords.ts'
import { useChoose, usePlace } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { PRINCIPLE_STATUSES } from '#shared/vocabulary.ts'

import { GroupsDialog } from './GroupsDialog.tsx'
import {
  allPrinciples,
  countable,
  principleFilters,
  principleSections,
  refOf,
  rowId,
} from './principleSections.ts'
import { PrincipleReader } from './reading/PrincipleReader.tsx'
import { PrincipleEditor, type PrincipleOrder } from './writing/PrincipleEditor.tsx'

/** The principles that the open scope keeps, and those that hold here from elsewhere. */
export function PrinciplesPage() {
  const { t } = useStrings()
  const { moves } = useParts()
  return (
    <PageDialog onClose={moves.close} aria-label={t('principles.title')}>
      <GuidanceFrame tab="principles" onGo={(page) => moves.go({ scope: ROOT_SCOPE, page })}>
        <Principles />
      </GuidanceFrame>
    </PageDialog>
  )
}

function Principles() {
  const { t } = useStrings()
  const access = usePrinciples()
  const { here, find, mayWrite, own, nameOfScope } = access
  const [view, setView] = useState(FRESH_VIEW)
  const [order, write] = useState<PrincipleOrder>()
  const [managing, manage] = useState(false)
  const { picked, pick } = usePicked(here)

  const all = useMemo(() => allPrinciples(access), [access])
  const sections = useMemo(() => principleSections(access, all, view, t), [access, all, view, t])
  const ids = sections.flatMap(({ rows }) => rows.map(({ id }) => id))
  const refs = new Map(all.map((found) => [rowId(refOf(found)), refOf(found)]))
  const pickRow = (id: string | undefined) => pick(id === undefined ? undefined : refs.get(id))
  const found = picked && find(picked)
  const isWritable = mayWrite(here)
  const create = { label: t('principles.new'), onPress: () => write({}) }
  const begin = isWritable ? { ...create, dataGuide: 'principles.new' } : undefined
  const unread = useUnreadInstead('principles')
  const { groups } = own(here)
  const keepsNone = all.every(({ scope }) => scope !== here)

  const empty = unread ? (
    <PageState state="empty" {...unread} action={begin} />
  ) : (
    <GuidanceEmpty tab="principles" action={begin} />
  )
  return (
    <>
      {all.length === 0 ? (
        empty
      ) : (
        <ListPage
          create={isWritable ? { ...create, guide: 'principles.new' } : undefined}
          tools={isWritable && <Button onClick={() => manage(true)}>{t('principles.manageGroups')}</Button>}
          counted={t('principles.countLine', { principles: countable(all, view), groups: groups.length })}
          filter={{
            ...filterOf(view, setView),
            findLabel: t('principles.search'),
            fields: principleFilters(access, all, t),
            shown: { count: ids.length, total: countable(all, view) },
          }}
          note={
            isWritable &&
            keepsNone && (
              <p className="principles-note">{t('principles.noneOwn', { scope: nameOfScope(here) })}</p>
            )
          }
        >
          <List
            label={t('principles.title')}
            groups={sections}
            selectedId={picked && rowId(picked)}
            onOpen={pickRow}
            empty={
              <NothingFound
                view={view}
                onView={setView}
                onWrite={isWritable ? (title) => write({ title }) : undefined}
              />
            }
          />
        </ListPage>
      )}
      {found && picked && (
        <PrincipleReader
          key={rowId(picked)}
          found={found}
          ids={ids}
          onSelect={pickRow}
          onPick={pick}
          onEdit={() => write({ principle: found.principle })}
        />
      )}
      {order && (
        <PrincipleEditor
          order={order}
          onDone={(saved) => {
            write(undefined)
            if (saved !== undefined) pick({ scope: here, id: saved })
          }}
        />
      )}
      {managing && <GroupsDialog onClose={() => manage(false)} />}
    </>
  )
}

/** One of the open scope is the record of the place. One that another scope keeps is read without going there. */
function usePicked(here: string) {
  const { id } = usePlace()
  const choose = useChoose()
  const [elsewhere, read] = useState<{
    readonly over: string | undefined
    readonly ref: PrincipleReference
  }>()
  const own = id === undefined ? undefined : { scope: here, id }
  return {
    picked: elsewhere && elsewhere.over === id ? elsewhere.ref : own,
    pick(ref: PrincipleReference | undefined) {
      const isElsewhere = ref !== undefined && ref.scope !== here
      read(isElsewhere ? { over: id, ref } : undefined)
      if (!isElsewhere) choose({ id: ref?.id })
    },
  }
}

interface NothingFoundProps {
  readonly view: ListView
  readonly onView: (view: ListView) => void
  readonly onWrite: ((title: string) => void) | undefined
}

function NothingFound({ view, onView, onWrite }: NothingFoundProps) {
  const { t } = useStrings()
  const { find, filters } = view
  const title = find.trim()
  return (
    <div className="principles-nothing">
      {title !== '' && <p>{t('principles.searchEmpty', { query: title })}</p>}
      <p>{t('principles.searchReads')}</p>
      <div>
        <Button onClick={() => onView({ ...view, filters: { ...filters, status: PRINCIPLE_STATUSES } })}>
          {t('principles.includeRetired')}
        </Button>
        {onWrite && title !== '' && (
          <Button onClick={() => onWrite(title)}>{t('principles.writeAsNew', { title })}</Button>
        )}
      </div>
    </div>
  )
}
