import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { transitionLabel } from '#renderer/model/plans/planStatus.ts'
import type { Initiative } from '#renderer/model/treeIndex/treeIndex.ts'
import { useScopeNames } from '#renderer/records/scopeFields/useScopeNames.ts'

import { TimeAxisGroup } from '../timeAxis/TimeAxisGroup.tsx'
import { TimeAxisRow } from '../timeAxis/TimeAxisRow.tsx'
import { PlanLane } from './planLane.tsx'
import { pickedAs, useRoadmap } from './roadmapContext.ts'
import { initiativeId } from './roadmapFacts.ts'

interface InitiativeRowsProps {
  readonly showsChanges: boolean
  /** Whether what the initiatives change has rows of its own. */
  readonly onShowChanges: (shows: boolean) => void
}

/** The plans of scopes below that concern this one. */
export function InitiativeRows({ showsChanges, onShowChanges }: InitiativeRowsProps) {
  const { t } = useStrings()
  const { below, finds } = useRoadmap()
  const nameOfScope = useScopeNames()
  if (below.length === 0) return null

  const shown = below.filter(({ scope, transition }) =>
    finds(transitionLabel(transition), transition.title, nameOfScope(scope)),
  )
  return (
    <>
      <TimeAxisGroup
        label={t('roadmap.fromBelow')}
        count={`${shown.length}`}
        switched={
          below.some(({ elements }) => elements.length > 0)
            ? { label: t('roadmap.showBelowChanges'), on: showsChanges, onChange: onShowChanges }
            : undefined
        }
      />
      {shown.map((initiative) => (
        <InitiativeRow
          key={initiativeId(initiative)}
          initiative={initiative}
          scopeName={nameOfScope(initiative.scope)}
        />
      ))}
    </>
  )
}

interface InitiativeRowProps {
  readonly initiative: Initiative
  readonly scopeName: string
}

function InitiativeRow({ initiative, scopeName }: InitiativeRowProps) {
  const { t } = useStrings()
  const roadmap = useRoadmap()
  const { transition } = initiative
  const id = initiativeId(initiative)
  const label = transitionLabel(transition)
  const pick = () => roadmap.pick(id)
  return (
    <TimeAxisRow
      tall
      label={transition.title}
      title={`${label} ${transition.title}`}
      aside={
        <>
          <span className="kit-code">{label}</span>
          {t('roadmap.inScope', { scope: scopeName })}
        </>
      }
      picked={pickedAs(roadmap, id)}
      onOpen={pick}
    >
      <PlanLane plan={transition} onOpen={pick} />
    </TimeAxisRow>
  )
}
