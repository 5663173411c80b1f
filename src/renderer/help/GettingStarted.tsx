import type { Translate } from '#shared/words/interpolate.ts'

import { HelpFigure } from './figures/HelpFigure.tsx'
import { HelpMarkdown } from './HelpMarkdown.tsx'
import { START_PICTURES } from './pictures/startPictures.tsx'
import type { GettingStartedText } from './text/helpText.ts'
import { GETTING_STARTED, startStepId } from './text/places.ts'

const START_WIDTH = 560
const START_COLUMN = 400

export function GettingStarted({ start, t }: { start: GettingStartedText; t: Translate }) {
  return (
    <section id={GETTING_STARTED} className="help-chapter" aria-labelledby={`${GETTING_STARTED}-h`}>
      <h2 id={`${GETTING_STARTED}-h`} tabIndex={-1}>
        {start.title}
      </h2>
      <p>{start.intro}</p>
      <ol className="help-start">
        {start.steps.map(({ title, text, picture }, at) => {
          const Picture = START_PICTURES[at]
          return (
            <li key={at} id={startStepId(at)}>
              <div>
                <h3 tabIndex={-1}>
                  <span aria-hidden>{at + 1}</span>
                  {title}
                </h3>
                <p>
                  <HelpMarkdown inline text={text} />
                </p>
              </div>
              {Picture && (
                <HelpFigure
                  Picture={Picture}
                  caption={picture || t('help.picture')}
                  t={t}
                  width={START_WIDTH}
                  column={START_COLUMN}
                  small
                />
              )}
            </li>
          )
        })}
      </ol>
    </section>
  )
}
