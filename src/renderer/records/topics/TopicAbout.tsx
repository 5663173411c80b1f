import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { DASH } from '#renderer/kit/propertyRows/inspectorRow.ts'
import { PreviewFact } from '#renderer/kit/recordPage/Preview.tsx'

import type { Topic } from './topicsAccess.ts'
import { useTopics } from './topicsContext.ts'

interface TopicAboutProps {
  readonly topic: Topic
}

/** What a topic is about, for somebody who may choose it. */
export function TopicAbout({ topic }: TopicAboutProps) {
  const { t } = useStrings()
  const { get, keeps, list, nameOfScope } = useTopics()
  const { name, description, parent = '', path, relevantTo } = topic
  const { principles, blocks } = keeps(path)
  const subtopics = list.filter((other) => other.parent === path).map((other) => other.name)
  const above = get(parent)
  const facts = [
    {
      head: 'topics.relevantTo',
      words: relevantTo.map(nameOfScope).join(', ') || t('topics.chooseNowhere'),
    },
    { head: 'topics.subtopics', words: subtopics.join(', ') || t('topics.subtopicsNone') },
    { head: 'topics.chooseKeepsHead', words: t('topics.chooseKeeps', { principles, blocks }) },
  ]
  return (
    <>
      <h3>{name}</h3>
      {above && <p>{t('topics.subtopicOf', { name: above.name })}</p>}
      <p className="topic-about__text">{description || DASH}</p>
      <dl>
        {facts.map(({ head, words }) => (
          <PreviewFact key={head} label={t(head)}>
            {words}
          </PreviewFact>
        ))}
      </dl>
    </>
  )
}
