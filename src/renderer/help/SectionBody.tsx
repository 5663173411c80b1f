import type { Translate } from '#shared/words/interpolate.ts'

import { Fold } from './Fold.tsx'
import { SectionLinks } from './SectionLinks.tsx'
import type { HelpText, SectionText } from './text/helpText.ts'
import type { SectionOutline } from './text/outline.ts'

const ON_KEYS = { desktop: 'help.onDesktop', web: 'help.onWeb', hosted: 'help.onHosted' } as const

interface SectionBodyProps {
  outline: SectionOutline
  said: SectionText
  text: HelpText
  t: Translate
}

export function SectionBody({ outline: { on, writes, seeAlso }, said, text, t }: SectionBodyProps) {
  const [, what, where, steps, example, keys] = said
  const badges = [...(on ? [t(ON_KEYS[on])] : []), ...(writes ? [t('help.writes')] : [])]
  return (
    <>
      <p>{what}</p>
      {steps.length > 0 && (
        <ol className="help-steps" aria-label={t('help.steps')}>
          {steps.map((step, at) => (
            <li key={at}>
              <span>{step}</span>
            </li>
          ))}
        </ol>
      )}
      <p className="help-facts">
        <span>
          <b>{t('help.where')}</b> {where}
        </span>
        {keys && (
          <span>
            <b>{t('help.keys')}</b> {keys}
          </span>
        )}
      </p>
      <Fold summary={[t('help.example'), ...badges].join(' · ')}>
        <p>{example}</p>
        {badges.length > 0 && (
          <p className="help-badges">
            {badges.map((badge) => (
              <small key={badge}>{badge}</small>
            ))}
          </p>
        )}
        <SectionLinks label={`${t('help.seeAlso')}:`} to={seeAlso} text={text} />
      </Fold>
    </>
  )
}
