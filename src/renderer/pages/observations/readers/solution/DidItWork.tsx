/*
 * Shows, for a solution that has a day of building, the records underneath it, each with words on
 * whether it has held or when it was seen again. `solutionStanding` gives that day, `underneath`
 * the records and `seenAgain` the sightings, which are then matched to the records.
 */
import { Section } from '#renderer/kit/pages/Section.tsx'
import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'
import { underneath } from '#renderer/model/analysis/solutionResults.ts'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import type { Solution } from '#renderer/model/kinds/solution.ts'

import { nodeKey } from '../../analysis/recordKeys.ts'
import { useReader } from '../readerContext.ts'
import { seenAgain, solutionStanding } from './solutionStanding.ts'

/** Of a solution that is built, whether what it should have ended was seen again. */
export function DidItWork({ solution }: { readonly solution: Solution }) {
  const reader = useReader()
  const { t, language, nameOf, openKey, work } = reader
  const { builtOn } = solutionStanding(solution, reader)
  // Without a day of building there is nothing to count from, so the whole section stays away.
  if (builtOn === undefined) return null

  const again = seenAgain(solution, reader)
  // No sighting means that it has held since the day of building. A sighting on that same day gets
  // words of its own, as the day alone does not tell which came first.
  const wordsFor = (seenOn: string | undefined) => {
    const date = formatDay(seenOn ?? builtOn, language)
    if (seenOn === undefined) return t('solution.heldSince', { date })
    return t(seenOn === builtOn ? 'solution.seenSameDay' : 'solution.seenSince', { date })
  }
  return (
    <div data-testid="solution-did-it-work">
      <Section title={t('solution.didItWork')}>
        <p className="obs-muted">{t('solution.didItWorkHelp')}</p>
        <ul className="obs-linked">
          {underneath(solution, work).map(({ id, scope }) => {
            // Id and scope must both match, and the first match gives the day. Further down, `||
            // undefined` leaves `data-bad` out for a record that held; React would write a plain
            // false out as "false".
            const seenOn = again.find((each) => each.id === id && each.scope === scope)?.date
            return (
              <li key={nodeKey(id, scope)}>
                <span>
                  <PanelLink onPress={() => openKey(nodeKey(id, scope))}>{nameOf(id, scope)}</PanelLink>{' '}
                  <small data-bad={seenOn !== undefined || undefined}>{wordsFor(seenOn)}</small>
                </span>
              </li>
            )
          })}
        </ul>
      </Section>
    </div>
  )
}
