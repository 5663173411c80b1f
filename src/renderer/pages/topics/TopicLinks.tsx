import { useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Section } from '#renderer/kit/pages/Section.tsx'
import { MoreMenu } from '#renderer/kit/surfaces/MoreMenu.tsx'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import { linkHolds, type RelevantLink } from '#renderer/model/scopes/relevantTo.ts'
import type { Topic } from '#renderer/records/topics/topicsAccess.ts'
import { useTopics } from '#renderer/records/topics/topicsContext.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { AddLinkDialog } from './AddLinkDialog.tsx'
import { DaysDialog, type DaysDialogProps } from './DaysDialog.tsx'

interface TopicLinksProps {
  readonly topic: Topic
}

/** To which scopes a topic is relevant, and since when. */
export function TopicLinks({ topic }: TopicLinksProps) {
  const { t } = useStrings()
  const [adding, add] = useState(false)
  // Here, since the line of a link goes when others give that another day.
  const [asked, ask] = useState<AskedDays>()
  const { mayWrite, nameOfScope, today } = useTopics()
  const { links, path, relevantTo } = topic
  const hasEnded = ({ until }: RelevantLink) => until !== undefined && until < today
  const current = links.filter((link) => !hasEnded(link))
  const ended = links.filter(hasEnded)
  const own = new Set(links.filter((link) => linkHolds(link, today)).map((link) => link.path))
  const inherited = relevantTo.filter((place) => !own.has(place))
  const lineOf = (link: RelevantLink) => (
    <LinkLine key={JSON.stringify(link)} topic={path} link={link} onAsk={ask} />
  )
  return (
    <Section
      title={t('topics.relevantTo')}
      aside={
        mayWrite(path) && (
          <Button size="small" variant="quiet" onClick={() => add(true)}>
            {t('topics.addScope')}
          </Button>
        )
      }
    >
      {current.length + inherited.length === 0 && <p>{t('topics.chooseNowhere')}</p>}
      <ul className="topic-links">
        {current.map(lineOf)}
        {inherited.map((place) => (
          <li key={place}>
            <span>{nameOfScope(place)}</span>
            <small>{t('topics.inheritedTip')}</small>
          </li>
        ))}
      </ul>
      {ended.length > 0 && (
        <details>
          <summary>{t('topics.endedLinks', { count: ended.length })}</summary>
          <ul className="topic-links">{ended.map(lineOf)}</ul>
        </details>
      )}
      {adding && (
        <AddLinkDialog topic={path} taken={current.map((link) => link.path)} onClose={() => add(false)} />
      )}
      {asked && <DaysDialog topic={path} {...asked} onClose={() => ask(undefined)} />}
    </Section>
  )
}

type AskedDays = Pick<DaysDialogProps, 'ends' | 'link'>

interface LinkLineProps {
  readonly topic: string
  readonly link: RelevantLink
  readonly onAsk: (asked: AskedDays) => void
}

function LinkLine({ topic, link, onAsk }: LinkLineProps) {
  const { t, language } = useStrings()
  const access = useTopics()
  const scope = access.nameOfScope(link.path)
  const dayWords = (day: string) => formatDay(day, language)
  return (
    <li>
      <span>{scope}</span>
      <small>{linkWords(link, access.today, dayWords, t)}</small>
      {access.mayWrite(topic) && (
        <MoreMenu
          size="small"
          label={t('topics.linkMore', { scope })}
          items={[
            ...(link.until === undefined
              ? [{ label: t('topics.end'), onSelect: () => onAsk({ link, ends: true }) }]
              : []),
            { label: t('topics.editDays'), onSelect: () => onAsk({ link, ends: false }) },
            {
              label: t('topics.removeLink'),
              final: true,
              onSelect: () => void access.removeLink(topic, link),
            },
          ]}
        />
      )}
    </li>
  )
}

export function linkWords(
  { from, until }: RelevantLink,
  today: string,
  dayWords: (day: string) => string,
  t: Translate,
): string {
  if (until !== undefined && until < today) {
    return t('topics.linkEnded', { from: from ? dayWords(from) : '…', until: dayWords(until) })
  }
  if (from === undefined) return t('topics.linkAlways')
  return t(from > today ? 'topics.linkPlanned' : 'topics.linkSince', { from: dayWords(from) })
}
