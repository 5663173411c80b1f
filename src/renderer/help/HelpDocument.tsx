import { memo } from 'react'

import type { Translate } from '#shared/words/interpolate.ts'

import { Background } from './Background.tsx'
import { Chapter } from './Chapter.tsx'
import { GettingStarted } from './GettingStarted.tsx'
import type { HelpText } from './text/helpText.ts'
import type { ChapterOutline } from './text/outline.ts'
import { REFERENCE } from './text/places.ts'

interface HelpDocumentProps {
  outline: readonly ChapterOutline[]
  text: HelpText
  t: Translate
  hidden: boolean
}

/** The whole help. It stays drawn while somebody searches, so that it is back at once. */
export const HelpDocument = memo(function HelpDocument({ outline, text, t, hidden }: HelpDocumentProps) {
  const explained = outline.filter(({ id }) => text.background?.[id]?.length)
  return (
    <div hidden={hidden}>
      {text.start && <GettingStarted start={text.start} t={t} />}
      {outline.map((chapter) => (
        <Chapter key={chapter.id} chapter={chapter} text={text} t={t} />
      ))}
      {explained.length > 0 && (
        <section id={REFERENCE} className="help-chapter" aria-labelledby={`${REFERENCE}-h`}>
          <h2 id={`${REFERENCE}-h`} tabIndex={-1}>
            {t('help.reference')}
          </h2>
          <p>{t('help.referenceIntro')}</p>
          {explained.map(({ id }) => (
            <Background key={id} chapter={id} text={text} t={t} />
          ))}
        </section>
      )}
    </div>
  )
})
