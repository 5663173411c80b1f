import type { Translate } from '#shared/words/interpolate.ts'

import { HelpFigure } from './figures/HelpFigure.tsx'
import { Fold } from './Fold.tsx'
import { HelpMarkdown } from './HelpMarkdown.tsx'
import { PICTURES } from './pictures/chapterPictures.ts'
import { SectionBody } from './SectionBody.tsx'
import { SectionLinks } from './SectionLinks.tsx'
import type { HelpText } from './text/helpText.ts'
import type { ChapterOutline, SectionOutline } from './text/outline.ts'
import { GETTING_STARTED, othersOf, topicId } from './text/places.ts'

const CHAPTER_WIDTH = 700

interface ChapterProps {
  chapter: ChapterOutline
  text: HelpText
  t: Translate
}

export function Chapter({ chapter, text, t }: ChapterProps) {
  const { id, sections, first } = chapter
  const words = text.chapters?.[id]
  const title = words?.title ?? id
  const Picture = PICTURES.get(id)
  return (
    <section id={id} className="help-chapter" aria-labelledby={`${id}-h`}>
      <h2 id={`${id}-h`} tabIndex={-1}>
        {title}
      </h2>
      {words?.intro && <p>{words.intro}</p>}
      <SectionLinks label={t('help.mostDo')} to={first} text={text} />
      {Picture && (
        <HelpFigure
          Picture={Picture}
          caption={words?.picture || t('help.picture')}
          t={t}
          width={CHAPTER_WIDTH}
        />
      )}
      {words?.worked && (
        <Fold summary={`${t('help.tryIt')}: ${words.worked.title}`}>
          <ol className="help-steps" aria-label={t('help.worked')}>
            {words.worked.steps.map((step, at) => (
              <li key={at}>
                <span>
                  <HelpMarkdown inline text={step} />
                </span>
              </li>
            ))}
          </ol>
        </Fold>
      )}
      {sections.map(
        (section) => !section.minor && <Section key={section.id} outline={section} text={text} t={t} />,
      )}
      <OtherTasks chapter={chapter} text={text} t={t} />
      <p className="help-more">
        {text.background?.[id]?.length ? (
          <a className="kit-link" href={`#${topicId(id, 0)}`}>
            {t('help.howItWorks', { chapter: title })}
          </a>
        ) : null}
        <a className="kit-link" href={`#${GETTING_STARTED}`}>
          {t('help.toTop')}
        </a>
      </p>
    </section>
  )
}

function Section({ outline, text, t }: { outline: SectionOutline; text: HelpText; t: Translate }) {
  const said = text.sections?.[outline.id]
  if (!said) return null
  return (
    <section id={outline.id} className="help-section">
      <h3 tabIndex={-1}>{said[0]}</h3>
      <SectionBody outline={outline} said={said} text={text} t={t} />
    </section>
  )
}

function OtherTasks({ chapter: { id, sections }, text, t }: ChapterProps) {
  const minor = sections.filter((section) => section.minor && text.sections?.[section.id])
  if (minor.length === 0) return null
  return (
    <section id={othersOf(id)} className="help-section">
      <h3 tabIndex={-1}>{t('help.others')}</h3>
      <ul className="help-others">
        {minor.map((outline) => {
          const said = text.sections?.[outline.id]
          return (
            said && (
              <li key={outline.id}>
                <Fold id={outline.id} summary={<h4 tabIndex={-1}>{said[0]}</h4>}>
                  <SectionBody outline={outline} said={said} text={text} t={t} />
                </Fold>
              </li>
            )
          )
        })}
      </ul>
    </section>
  )
}
