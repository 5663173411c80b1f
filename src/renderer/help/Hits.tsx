import type { Translate } from '#shared/words/interpolate.ts'
import { plural } from '#shared/words/translate.ts'

import type { HelpText } from './text/helpText.ts'
import { GETTING_STARTED } from './text/places.ts'
import type { HelpHit } from './text/searchHelp.ts'

interface HitsProps {
  hits: readonly HelpHit[]
  query: string
  text: HelpText
  t: Translate
}

export function Hits({ hits, query, text, t }: HitsProps) {
  if (hits.length === 0) return <p>{t('help.noResults', { query })}</p>
  const titleOf = (chapter: string) =>
    (chapter === GETTING_STARTED ? text.start?.title : text.chapters?.[chapter]?.title) ?? chapter
  return (
    <>
      <p>{plural(t, { one: 'help.resultsOne', other: 'help.results' }, hits.length, { query })}</p>
      <ol className="help-hits">
        {hits.map(({ id, title, chapter, excerpt }) => (
          <li key={id}>
            <a className="kit-link" href={`#${id}`}>
              {title}
            </a>{' '}
            <small>{t('help.inChapter', { chapter: titleOf(chapter) })}</small>
            <p>{excerpt}</p>
          </li>
        ))}
      </ol>
    </>
  )
}
