import './citations.css'
import { use, useMemo, useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { RecordReference } from '#renderer/model/kinds/recordReference.ts'
import { stancesOf } from '#renderer/model/principles/citable.ts'
import { suggestPrinciples } from '#renderer/model/principles/suggestPrinciples.ts'

import { PrinciplesContext, usePrinciples } from '../principles/principlesContext.ts'
import { CitationLine } from './CitationLine.tsx'
import { type CiteAsked, CiteDialog } from './CiteDialog.tsx'
import { SuggestionLine } from './SuggestionLine.tsx'

export interface CitationsSectionProps {
  /** A record of the open scope. */
  readonly about: RecordReference
  /** What the record says, by which principles are suggested. */
  readonly subject: string
  readonly readOnly?: boolean
  /** Off where the place has a heading of its own. */
  readonly headed?: boolean
}

const SUGGESTED = 3

/** Where a record stands towards the principles in force, and which others may apply to it. */
export function CitationsSection(props: CitationsSectionProps) {
  return use(PrinciplesContext) ? <Citations {...props} /> : null
}

function Citations({ about, subject, readOnly = false, headed = true }: CitationsSectionProps) {
  const { t } = useStrings()
  const principles = usePrinciples()
  const { kind, id } = about
  const [asked, ask] = useState<CiteAsked>()
  const mayCite = !readOnly && principles.mayWrite(principles.here)
  const citations = useMemo(() => principles.citationsOf({ kind, id }), [principles, kind, id])
  const suggestions = useMemo(
    () =>
      mayCite
        ? suggestPrinciples({
            text: subject,
            inForce: principles.inForce(),
            citedNearby: principles.citedNearby({ kind, id }),
            alreadyCited: citations.map(({ principle }) => principle),
            limit: SUGGESTED,
          })
        : [],
    [mayCite, subject, principles, kind, id, citations],
  )
  const [quickStance] = stancesOf(kind)

  return (
    <section className="rec-cites" aria-label={headed ? t('principles.sectionTitle') : undefined}>
      {(headed || mayCite) && (
        <header>
          {headed && <h2>{t('principles.sectionTitle')}</h2>}
          {mayCite && (
            <div>
              <Button size="small" onClick={() => ask({})}>
                {t('principles.cite')}
              </Button>
              {kind === 'element' && (
                <Button size="small" variant="quiet" onClick={() => ask({ deviates: true })}>
                  {t('principles.deviate')}
                </Button>
              )}
            </div>
          )}
        </header>
      )}
      {citations.length === 0 && <p>{t('principles.citesNone')}</p>}
      <ul>
        {citations.map((citation) => (
          <CitationLine
            key={citation.id}
            citation={citation}
            onTakeBack={mayCite ? () => principles.uncite(citation.id) : undefined}
          />
        ))}
      </ul>
      {suggestions.length > 0 && quickStance && (
        <>
          <h3>{t('principles.mayApply')}</h3>
          <ul>
            {suggestions.map((suggestion) => (
              <SuggestionLine
                key={JSON.stringify(suggestion.ref)}
                suggestion={suggestion}
                stance={quickStance}
                onOpen={() => principles.open(suggestion.ref)}
                onCite={(citation) => principles.cite({ about: { kind, id }, ...citation })}
                onMore={ask}
              />
            ))}
          </ul>
        </>
      )}
      {asked && <CiteDialog about={about} asked={asked} onClose={() => ask(undefined)} />}
    </section>
  )
}
