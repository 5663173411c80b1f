import type { Translate } from '#shared/words/interpolate.ts'

import { Fold } from './Fold.tsx'
import { HelpMarkdown } from './HelpMarkdown.tsx'
import type { HelpText } from './text/helpText.ts'
import { topicId } from './text/places.ts'

export function Background({ chapter, text, t }: { chapter: string; text: HelpText; t: Translate }) {
  const title = text.chapters?.[chapter]?.title ?? chapter
  return (
    <Fold summary={<h3>{title}</h3>}>
      {text.background?.[chapter]?.map((topic, at) => (
        <section key={at}>
          <h4 id={topicId(chapter, at)} tabIndex={-1}>
            {topic.title}
          </h4>
          <HelpMarkdown text={topic.text} />
        </section>
      ))}
      <p className="help-more">
        <a className="kit-link" href={`#${chapter}`}>
          {t('help.backToChapter', { chapter: title })}
        </a>
      </p>
    </Fold>
  )
}
