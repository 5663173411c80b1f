import { useMemo, useState } from 'react'

import { GuidanceEmpty } from '#renderer/kit/guidance/GuidanceEmpty.tsx'
import { GuidanceFrame } from '#renderer/kit/guidance/GuidanceFrame.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { List } from '#renderer/kit/list/List.tsx'
import { ListPage } from '#renderer/kit/list/ListPage.tsx'
import { PageDialog } from '#renderer/kit/pages/PageDialog.tsx'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import { NewTopicDialog } from '#renderer/records/topics/NewTopicDialog.tsx'
import { nested, topicMatches } from '#renderer/records/topics/topicRows.ts'
import { useTopics } from '#renderer/records/topics/topicsContext.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { usePlaceListView } from '#renderer/shell/places/usePlaceListView.ts'
import { plural } from '#shared/words/translate.ts'

import { TopicDetail } from './TopicDetail.tsx'

/** All topics of the organisation. */
export function TopicsPage() {
  const { t } = useStrings()
  const { moves } = useParts()
  return (
    <PageDialog onClose={moves.close} aria-label={t('topics.title')}>
      <GuidanceFrame tab="topics" onGo={(page) => moves.go({ scope: ROOT_SCOPE, page })}>
        <Topics />
      </GuidanceFrame>
    </PageDialog>
  )
}

function Topics() {
  const { t } = useStrings()
  const { get, list, mayCreate } = useTopics()
  const [view, setView] = usePlaceListView()
  /** The topic in which a new one is to lie; empty for none. */
  const [making, make] = useState<string>()
  const { find, select } = view
  const pick = (topic: string | undefined) => setView({ ...view, select: topic ?? null })

  const groups = useMemo(() => {
    const found = nested(list).filter(
      ({ topic }) =>
        topicMatches(topic, find) ||
        list.some((other) => other.parent === topic.path && topicMatches(other, find)),
    )
    const rows = found.map(({ topic: { path, name, relevantTo }, depth }) => ({
      id: path,
      text: name,
      indent: depth,
      note:
        relevantTo.length === 0
          ? t('topics.notLinked')
          : plural(t, { one: 'topics.scopesOne', other: 'topics.scopesOther' }, relevantTo.length),
    }))
    return [{ id: '', label: '', rows }]
  }, [list, find, t])
  const ids = groups.flatMap(({ rows }) => rows.map(({ id }) => id))
  const topic = select === null ? undefined : get(select)

  return (
    <>
      {list.length === 0 ? (
        <GuidanceEmpty
          tab="topics"
          action={
            mayCreate
              ? { label: t('topics.new'), onPress: () => make(''), dataGuide: 'topics.new' }
              : undefined
          }
        />
      ) : (
        <ListPage
          create={
            mayCreate ? { label: t('topics.new'), onPress: () => make(''), guide: 'topics.new' } : undefined
          }
          counted={plural(t, { one: 'topics.cardCountOne', other: 'topics.cardCount' }, list.length)}
          filter={{
            find,
            onFind: (next) => setView({ ...view, find: next }),
            findLabel: t('topics.search'),
            shown: { count: ids.length, total: list.length },
          }}
        >
          <List
            label={t('topics.title')}
            groups={groups}
            selectedId={select}
            onOpen={pick}
            empty={<p>{t('topics.searchEmpty', { query: find.trim() })}</p>}
          />
        </ListPage>
      )}
      {topic && <TopicDetail key={topic.path} topic={topic} ids={ids} onSelect={pick} onSubtopic={make} />}
      {making !== undefined && (
        <NewTopicDialog
          parent={making}
          onDone={(made) => {
            make(undefined)
            if (made !== undefined) pick(made)
          }}
        />
      )}
    </>
  )
}
