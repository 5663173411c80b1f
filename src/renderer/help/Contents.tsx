import type { ReactNode } from 'react'

import type { Translate } from '#shared/words/interpolate.ts'

import { contentsPlace } from './contentsPlace.ts'
import type { HelpText } from './text/helpText.ts'
import type { ChapterOutline } from './text/outline.ts'
import { GETTING_STARTED, othersOf, REFERENCE, topicId } from './text/places.ts'

interface ContentsProps {
  outline: readonly ChapterOutline[]
  /** Absent until it is loaded. */
  text: HelpText | undefined
  place: string | undefined
  t: Translate
}

export function Contents({ outline, text, place, t }: ContentsProps) {
  const { atStart, chapter: open, inReference, topicsOf } = contentsPlace(outline, place)
  const titleOf = (id: string) => text?.chapters?.[id]?.title ?? id
  const explained = outline.filter(({ id }) => text?.background?.[id]?.length)
  return (
    <nav className="help-contents" aria-label={t('help.contents')}>
      <ol>
        {text?.start && (
          <Entry to={GETTING_STARTED} current={atStart}>
            {text.start.title}
          </Entry>
        )}
        {outline.map((chapter) => (
          <Entry
            key={chapter.id}
            to={chapter.id}
            current={place === chapter.id}
            within={chapter.id === open && text && <Sections {...{ chapter, text, place, t }} />}
          >
            {titleOf(chapter.id)}
          </Entry>
        ))}
        {explained.length > 0 && (
          <Entry
            to={REFERENCE}
            current={place === REFERENCE}
            within={
              inReference &&
              explained.map(({ id }) => (
                <Entry
                  key={id}
                  to={topicId(id, 0)}
                  current={place === topicId(id, 0)}
                  within={
                    id === topicsOf &&
                    text?.background?.[id]?.map(({ title }, at) => (
                      <Entry key={at} to={topicId(id, at)} current={place === topicId(id, at)}>
                        {title}
                      </Entry>
                    ))
                  }
                >
                  {titleOf(id)}
                </Entry>
              ))
            }
          >
            {t('help.reference')}
          </Entry>
        )}
      </ol>
    </nav>
  )
}

interface SectionsProps {
  chapter: ChapterOutline
  text: HelpText
  place: string | undefined
  t: Translate
}

function Sections({ chapter: { id, sections }, text, place, t }: SectionsProps) {
  const minor = sections.filter((section) => section.minor)
  const atOthers = place === othersOf(id) || minor.some((section) => section.id === place)
  return (
    <>
      {sections
        .filter((section) => !section.minor)
        .map((section) => (
          <Entry key={section.id} to={section.id} current={place === section.id}>
            {text.sections?.[section.id]?.[0] ?? section.id}
          </Entry>
        ))}
      {minor.length > 0 && (
        <Entry to={othersOf(id)} current={atOthers}>
          {t('help.others')}
        </Entry>
      )}
    </>
  )
}

interface EntryProps {
  to: string
  current: boolean
  within?: ReactNode
  children: ReactNode
}

function Entry({ to, current, within, children }: EntryProps) {
  return (
    <li data-open={within ? true : undefined}>
      <a href={`#${to}`} aria-current={current || undefined}>
        {children}
      </a>
      {within && <ol>{within}</ol>}
    </li>
  )
}
