import { type KeyboardEvent, type ReactNode, type RefObject, useMemo, useRef } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { List } from '#renderer/kit/list/List.tsx'
import { ListPage, type ListPageProps } from '#renderer/kit/list/ListPage.tsx'
import { filterOf, FRESH_VIEW, listed, type ListView } from '#renderer/kit/list/listView.ts'
import { Band } from '#renderer/kit/pages/Band.tsx'
import { PageState } from '#renderer/kit/pages/PageState.tsx'
import { DayControl } from '#renderer/kit/viewBar/DayControl.tsx'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import { meIdIn } from '#renderer/model/people/registerEntry.ts'
import { mayDo } from '#renderer/records/people/personRights.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { NobodyMatches } from './NobodyMatches.tsx'
import { peopleColumns, personRow } from './peopleColumns.tsx'
import { usePeoplePage } from './peoplePage.ts'
import { countOf, peopleFilters, peopleReaders, peopleRows } from './peopleRows.ts'
import { PersonPreview } from './reader/PersonPreview.tsx'
import { useFindReady } from './useFindReady.ts'
import { usePersonUp } from './usePersonUp.ts'

interface PeopleListProps {
  readonly head: Pick<ListPageProps, 'tabs' | 'title'>
  readonly view: ListView
  readonly setView: (view: ListView) => void
  /** Nothing for today. */
  readonly lookAt: (day?: string) => void
  readonly wasReadyRef: RefObject<boolean>
}

/** Everybody in one list, with what they hold on the day that is looked at. */
export function PeopleList({ head, view, setView, lookAt, wasReadyRef }: PeopleListProps) {
  const { t, language } = useStrings()
  const { people: register } = useParts()
  const { ask, day, open, saying } = usePeoplePage()
  const person = usePersonUp(saying)
  const box = useRef<HTMLDivElement>(null)
  useFindReady(box, register.people !== undefined && !person, wasReadyRef)

  const { people, me, assignmentsOf, withheld, today } = register
  const mine = people && meIdIn(me, people)
  const rows = useMemo(
    () => peopleRows(people ?? [], assignmentsOf, { day, today }, t),
    [people, assignmentsOf, day, today, t],
  )
  const groups = useMemo(() => listed(rows, view, peopleReaders(t)), [rows, view, t])
  const columns = useMemo(
    () => peopleColumns({ t, language, day, today, knowsRoles: assignmentsOf !== undefined }),
    [t, language, day, today, assignmentsOf],
  )
  const drawn = useMemo(
    () => new Map(rows.map((row) => [row.person.id, personRow(row, { t, language, today, mine, withheld })])),
    [rows, t, language, today, mine, withheld],
  )

  const mayAdd = mayDo(register, 'add')
  const add = { label: t('people.add'), onPress: () => ask({ kind: 'add' }), guide: 'people.add' }
  const importing = mayAdd && (
    <Button data-guide="people.importCsv" onClick={() => ask({ kind: 'import' })}>
      {t('people.importCsv')}
    </Button>
  )
  if (rows.length === 0) {
    return (
      <ListPage {...head}>
        {people ? (
          <PageState
            state="empty"
            title={t('people.emptyTitle')}
            body={t(mayAdd ? 'people.emptyBody' : 'people.emptyReader')}
            steps={
              mayAdd && (
                <>
                  <Button variant="primary" data-guide={add.guide} onClick={add.onPress}>
                    {add.label}
                  </Button>
                  {importing}
                </>
              )
            }
          />
        ) : (
          <PageState state="loading" />
        )}
      </ListPage>
    )
  }

  const shown = groups.flatMap((group) => group.rows.map((row) => row.person.id))
  const shownColumns = columns.filter(({ id }) => (view.columns ? view.columns.includes(id) : id === 'roles'))
  const looksAway = day !== today
  return (
    <div ref={box} className="people__list" onKeyDown={intoTheList}>
      <ListPage
        {...head}
        filter={{
          findLabel: t('people.search'),
          ...filterOf(view, setView),
          fields: peopleFilters(rows, t),
          columns,
          shownColumns: shownColumns.map(({ id }) => id),
          onColumns: (chosen) => setView({ ...view, columns: chosen }),
          onReset: () => setView(FRESH_VIEW),
          shown: { count: shown.length, total: rows.length },
          dataGuide: 'people.find',
        }}
        counted={t('people.counts', {
          active: countOf(rows, 'active'),
          left: countOf(rows, 'left'),
          forgotten: countOf(rows, 'forgotten'),
        })}
        tools={
          <>
            {mine !== undefined && (
              <Button
                variant="quiet"
                onClick={() => {
                  setView(FRESH_VIEW)
                  open(mine)
                }}
              >
                {t('people.findMe')}
              </Button>
            )}
            {assignmentsOf && (
              <DayControl data-guide="people.day" day={looksAway ? day : undefined} onChange={lookAt} />
            )}
            {importing}
          </>
        }
        create={mayAdd ? add : undefined}
        note={looksAway && <LookingAway onToday={() => lookAt()} />}
      >
        <List
          label={t('people.title')}
          itemLabel={t('people.colName')}
          itemSortable
          columns={shownColumns}
          sort={view.sort}
          onSort={(sort) => setView({ ...view, sort })}
          rowGuide="people.row"
          groups={groups.map((group) => ({
            ...group,
            rows: group.rows.map((row) => drawn.get(row.person.id)!),
          }))}
          selectedId={person?.id ?? null}
          onOpen={open}
          empty={<NobodyMatches typed={view.find.trim()} />}
        />
      </ListPage>
      {person && <PersonPreview person={person} ids={shown} />}
    </div>
  )
}

function LookingAway({ onToday }: { readonly onToday: () => void }): ReactNode {
  const { t, language } = useStrings()
  const { day } = usePeoplePage()
  return (
    <Band
      tone="looking"
      title={t('people.lookingAt', { day: formatDay(day, language) })}
      detail={t('people.lookingNote')}
      action={
        <Button size="small" onClick={onToday}>
          {t('people.lookToday')}
        </Button>
      }
    />
  )
}

/** From the search field straight to what it found. */
function intoTheList(press: KeyboardEvent<HTMLElement>) {
  const { key, target, currentTarget } = press
  if (key !== 'ArrowDown' || !(target instanceof HTMLInputElement) || target.type !== 'search') return
  const first = currentTarget.querySelector<HTMLElement>('[role="row"][tabindex="0"]')
  if (!first) return
  press.preventDefault()
  first.focus()
}
