import { useMemo, useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { List } from '#renderer/kit/list/List.tsx'
import { ListMore } from '#renderer/kit/list/ListMore.tsx'
import { ListPage } from '#renderer/kit/list/ListPage.tsx'
import { filterOf, FRESH_VIEW, listed, type ListReaders } from '#renderer/kit/list/listView.ts'
import { PageState } from '#renderer/kit/pages/PageState.tsx'

import { useLook } from '../look.ts'
import { useOperating } from '../operatingParts.ts'
import { ExceptionPreview } from './ExceptionPreview.tsx'
import { type ExceptionWords, exceptionWords } from './exceptionWords.ts'
import type { OperatingException } from './operatingException.ts'
import { exceptionsOf } from './slotExceptions.ts'
import { Suggestions } from './Suggestions.tsx'

interface Row {
  readonly exception: OperatingException
  readonly words: ExceptionWords
}

const KINDS = [
  { value: 'solid', label: 'operating.lineSolid' },
  { value: 'dotted', label: 'operating.lineDotted' },
] as const

const SAYERS = [
  { value: 'type', label: 'operating.exOnType' },
  { value: 'unit', label: 'operating.exOnUnit' },
  { value: 'holder', label: 'operating.exOnHolder' },
  { value: 'outside', label: 'operating.exOnOutside' },
] as const satisfies readonly { readonly value: OperatingException['on']; readonly label: string }[]

const BOTH_KINDS = KINDS.map(({ value }) => value)

/** Who reports otherwise than the roles say, and the way back. */
export function ExceptionsTab() {
  const { t } = useStrings()
  const { facts, model } = useOperating()
  const [look, setLook] = useLook()
  const [view, setView] = useState(FRESH_VIEW)

  const rows = useMemo(
    () =>
      exceptionsOf(model, facts).map((exception) => ({
        exception,
        words: exceptionWords(exception, model, t),
      })),
    [model, facts, t],
  )
  const isKindChosen = (view.filters['kind'] ?? []).length > 0
  const solid = rows.filter(({ exception }) => exception.kind === 'solid')
  // Solid lines say who manages, so they come first.
  const offered = isKindChosen || solid.length === 0 ? rows : solid
  const groups = listed(offered, view, READERS)
  const shown = groups.flatMap((group) => group.rows)
  const open = rows.find(({ exception }) => exception.key === look.select)
  const select = (key: string | undefined) => setLook({ ...look, select: key })

  if (rows.length === 0) return <PageState state="empty" title={t('operating.exNone')} />
  return (
    <>
      <div className="operating-exceptions">
        <p>{t('operating.exIntro', { count: rows.length })}</p>
        <Suggestions exceptions={rows.map(({ exception }) => exception)} />
      </div>
      <ListPage
        filter={{
          findLabel: t('operating.exFind'),
          ...filterOf(view, setView),
          fields: [
            {
              id: 'kind',
              label: t('operating.lineKind'),
              options: KINDS.map(({ value, label }) => ({ value, label: t(label) })),
            },
            {
              id: 'on',
              label: t('operating.exWho'),
              options: SAYERS.map(({ value, label }) => ({ value, label: t(label) })),
            },
          ],
          onReset: () => setView(FRESH_VIEW),
          shown: { count: shown.length, total: rows.length },
        }}
      >
        <List
          label={t('operating.tabExceptions')}
          itemLabel={t('operating.role')}
          itemSortable
          columns={[
            { id: 'who', label: t('operating.exWho'), width: 'minmax(0, 1.6fr)', sortable: true },
            { id: 'says', label: t('operating.exSays'), sortable: true },
            { id: 'instead', label: t('operating.exInstead'), sortable: true },
            { id: 'units', label: t('operating.exUnits'), width: '6rem', sortable: true },
          ]}
          sort={view.sort}
          onSort={(sort) => setView({ ...view, sort })}
          groups={groups.map((group) => ({
            ...group,
            rows: group.rows.map(({ exception, words }) => ({
              id: exception.key,
              text: words.role,
              cells: { who: words.who, says: words.says, instead: words.instead, units: exception.units },
            })),
          }))}
          selectedId={open?.exception.key}
          onOpen={select}
          data-guide="operating.exceptions"
          empty={<PageState state="empty" compact title={t('operating.exNoneFound')} />}
          more={
            offered.length < rows.length && (
              <ListMore said={t('operating.exSolidFirst')}>
                <Button
                  size="small"
                  onClick={() => setView({ ...view, filters: { ...view.filters, kind: BOTH_KINDS } })}
                >
                  {t('operating.exShowAll', { count: rows.length })}
                </Button>
              </ListMore>
            )
          }
        />
        <p className="operating-hint">{t('operating.exFootnote')}</p>
        {open && (
          <ExceptionPreview
            key={open.exception.key}
            {...open}
            ids={shown.map(({ exception }) => exception.key)}
            onSelect={select}
          />
        )}
      </ListPage>
    </>
  )
}

const READERS: ListReaders<Row> = {
  words: ({ words: { role, who, says, instead } }) => [role, who, says, instead],
  filterBy: {
    kind: ({ exception }) => exception.kind,
    on: ({ exception }) => exception.on,
  },
  sortBy: {
    '': ({ words }) => words.role,
    who: ({ words }) => words.who,
    says: ({ words }) => words.says,
    instead: ({ words }) => words.instead,
    units: ({ exception }) => exception.units,
  },
}
