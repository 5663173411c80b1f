/*
 * Shows the picked element in the side panel: its lifecycle days, the plans that name it and the
 * findings that lead to it. Pressing a plan picks it on the roadmap, which puts that plan's reader
 * in place of this one. The button at the foot depends on whether the element comes from an
 * initiative in a scope below.
 */
import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import { kindLabel } from '#renderer/model/kinds/elementKinds.ts'
import { DATED_PHASES } from '#renderer/model/kinds/lifecycle.ts'
import { isDay } from '#renderer/model/kinds/storedDays.ts'
import { transitionLabel } from '#renderer/model/plans/planStatus.ts'
import { useScopeNames } from '#renderer/records/scopeFields/useScopeNames.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { PHASE_DATE_LABEL } from '../../phaseLabels.ts'
import { useRoadmap } from '../roadmapContext.ts'
import type { ElementTrack } from '../roadmapOf.ts'
import { Facts, FindingsAbout, Reader } from './ReaderFacts.tsx'

/**
 * RecordReader passes below on from pickedRecord, which leaves it undefined for an element that
 * the scope itself holds, even where an initiative brings in the same id.
 */
interface ElementReaderProps {
  readonly element: ElementTrack['element']
  readonly below: ElementTrack['below']
}

/**
 * With below set, the foot opens the initiative's plan in its own scope, because the element is
 * not among those this scope holds. Otherwise it shows the element on the board.
 */
export function ElementReader({ element, below }: ElementReaderProps) {
  const { t, language } = useStrings()
  const { moves } = useParts()
  const nameOfScope = useScopeNames()
  const { leadingTo, pick, plans } = useRoadmap()
  const { id, kind, name, lifecycleDates = {} } = element
  // These are the plans of the roadmap's own scope; initiatives below are not searched.
  const naming = plans.filter(({ plan }) => plan.elements.some(({ elementId }) => elementId === id))
  // The rows follow the order of DATED_PHASES, not the order in which the days were stored. An
  // element with just a valid retired day gives one row, and with no valid day the section is left
  // out.
  const days = DATED_PHASES.flatMap((phase) => {
    const day = lifecycleDates[phase]
    return isDay(day) ? [[t(PHASE_DATE_LABEL[phase]), formatDay(day, language)] as const] : []
  })
  return (
    <Reader
      kind={kindLabel(kind, t)}
      name={name}
      foot={
        below ? (
          <Button onClick={() => moves.go({ scope: below.scope, page: 'plan', id: below.planId })}>
            {t('roadmap.openInitiative', { scope: nameOfScope(below.scope) })}
          </Button>
        ) : (
          <Button onClick={() => moves.go({ page: 'element', id })}>{t('roadmap.showOnBoard')}</Button>
        )
      }
    >
      {days.length > 0 && (
        <PanelSection title={t('roadmap.status')}>
          <Facts rows={days} />
        </PanelSection>
      )}
      {naming.length > 0 && (
        <PanelSection title={t('roadmap.namedBy')}>
          <ul>
            {naming.map(({ plan }) => (
              <li key={plan.id}>
                <PanelLink
                  onPress={() => pick(plan.id)}
                >{`${transitionLabel(plan)} ${plan.title}`}</PanelLink>
              </li>
            ))}
          </ul>
        </PanelSection>
      )}
      <FindingsAbout about={leadingTo.get(id) ?? []} />
    </Reader>
  )
}
