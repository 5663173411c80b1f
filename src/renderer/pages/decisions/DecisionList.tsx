import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { List } from '#renderer/kit/list/List.tsx'
import { ListPage } from '#renderer/kit/list/ListPage.tsx'
import type { ListGroup } from '#renderer/kit/list/listRows.ts'
import { filterOf, type ListView } from '#renderer/kit/list/listView.ts'
import { PageState } from '#renderer/kit/pages/PageState.tsx'
import type { Decision } from '#renderer/model/kinds/decision.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import { useUnreadInstead } from '#renderer/records/unread/unreadRecords.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { plural } from '#shared/words/translate.ts'

import { aboutField, type ScopeAbove } from './decisionGroups.ts'

interface DecisionListProps {
  readonly own: readonly Decision[]
  readonly above: readonly ScopeAbove[]
  readonly subjects: readonly Element[]
  readonly groups: readonly ListGroup[]
  readonly view: ListView
  readonly onView: (view: ListView) => void
  readonly selected: string | undefined
  readonly onSelect: (id: string) => void
  readonly onNew: () => void
}

/** The decisions to choose from, or what belongs here while there are none. */
export function DecisionList(list: DecisionListProps) {
  const { t } = useStrings()
  const { model, readOnly } = useScopeSession()
  const { own, above, subjects, groups, view, onView, selected, onSelect, onNew } = list
  const unread = useUnreadInstead('decisions')
  const total = above.reduce((sum, { decisions }) => sum + decisions.length, own.length)
  const create = { label: t('adr.new'), onPress: onNew }
  const query = view.find.trim()

  if (total === 0) {
    return (
      <PageState
        state="empty"
        title={t('adr.emptyTitle', { scope: model.name || t('adr.scopeThis') })}
        body={t('adr.emptyBody')}
        {...unread}
        action={readOnly ? undefined : { ...create, dataGuide: 'decisions.new' }}
      />
    )
  }
  return (
    <ListPage
      title={t('adr.title')}
      about={plural(t, { one: 'adr.countOne', other: 'adr.count' }, total)}
      create={readOnly ? undefined : { ...create, guide: 'decisions.new' }}
      filter={{
        ...filterOf(view, onView),
        findLabel: t('adr.searchPlaceholder'),
        fields: [aboutField(subjects, own, t)],
        filterGuide: 'decisions.filter',
      }}
    >
      <List
        // A search reaches into the groups that are folded otherwise.
        key={String(query === '')}
        label={t('adr.title')}
        groups={groups}
        defaultFolded={query === '' ? above.map(({ path }) => `from:${path}`) : []}
        selectedId={selected}
        onOpen={onSelect}
        empty={<p>{query === '' ? t('adr.listEmpty') : t('adr.searchEmpty', { query })}</p>}
        data-guide="decisions.list"
        rowGuide="decisions.row"
      />
    </ListPage>
  )
}
