import { useMemo, useState } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { List } from '#renderer/kit/list/List.tsx'
import type { ListRow } from '#renderer/kit/list/listRows.ts'
import { Section } from '#renderer/kit/pages/Section.tsx'
import { Preview } from '#renderer/kit/recordPage/Preview.tsx'
import { formatDayOf } from '#renderer/model/days/dayWords.ts'
import type { ProgressAnswer } from '#shared/protocol/progressAnswer.ts'

import { BadgeMark } from '../progress/BadgeMark.tsx'
import { type WallBadge, wallOf } from '../progress/badgeWall.ts'

/** The badges that somebody has, and those that they can still earn. */
export function Milestones({ answer }: { answer: ProgressAnswer }) {
  const { t, language } = useStrings()
  const [openKey, setOpen] = useState<string>()
  const { families, latest, earned, total } = useMemo(() => wallOf(answer, t), [answer, t])
  const open = latest.concat(families.flatMap(({ badges }) => badges)).find(({ key }) => key === openKey)
  const earnedAt = (badge: WallBadge) => badge.earned && formatDayOf(badge.earned.at, language)
  const row = (badge: WallBadge): ListRow => ({
    id: badge.key,
    text: badge.name,
    mark: <BadgeMark glyph={badge.glyph} />,
    note: earnedAt(badge),
  })
  const left = families
    .map(({ family, name, badges }) => ({
      id: family,
      label: name,
      rows: badges.filter((badge) => !badge.earned).map(row),
    }))
    .filter(({ rows }) => rows.length > 0)
  const had =
    latest.length > 0 ? [{ id: 'earned', label: t('hosted.learn.page.earned'), rows: latest.map(row) }] : []
  const groups = [...had, ...left]
  const title = t('hosted.learn.page.milestones', { count: earned, total })
  return (
    <Section title={title}>
      <List
        label={title}
        rowGuide="learn.milestone"
        groups={groups}
        defaultFolded={left.map(({ id }) => id)}
        selectedId={openKey}
        onOpen={setOpen}
      />
      {open && (
        <Preview
          size="compact"
          ids={groups.flatMap(({ rows }) => rows.map(({ id }) => id))}
          currentId={open.key}
          onSelect={setOpen}
          title={open.name}
        >
          <p className="learn-page__quiet">
            {open.earned
              ? t('hosted.learn.page.earnedOn', { date: earnedAt(open)! })
              : t('hosted.learn.page.notYet')}
          </p>
          <Section title={t('hosted.learn.page.how')}>
            <p>{open.how}</p>
          </Section>
        </Preview>
      )}
    </Section>
  )
}
