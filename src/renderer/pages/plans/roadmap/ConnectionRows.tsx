import { type ReactNode, useState } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { isDay } from '#renderer/model/kinds/storedDays.ts'
import { transitionLabel } from '#renderer/model/plans/planStatus.ts'

import { type RowLevel, TimeAxisGroup } from '../timeAxis/TimeAxisGroup.tsx'
import { TimeAxisRow } from '../timeAxis/TimeAxisRow.tsx'
import { TimeBar } from '../timeAxis/TimeBar.tsx'
import { pickedAs, useRoadmap } from './roadmapContext.ts'
import type { ConnectionTrack } from './roadmapOf.ts'
import { useConnectionName } from './useConnectionName.ts'

/** The lines that are there for a time, by the plan that moves them. */
export function ConnectionRows() {
  const { t } = useStrings()
  const { relations, groups, finds, finding } = useRoadmap()
  const [isUnfolded, unfold] = useState(false)
  if (relations.length === 0) return null

  const isOpen = isUnfolded || finding
  const found = (tracks: readonly ConnectionTrack[]) =>
    tracks.filter(({ relation, sourceName, targetName }) =>
      finds(relation.label ?? '', sourceName, targetName),
    )
  const shown = found(relations).length
  const inNoPlan = found(groups.inNoPlan)
  return (
    <>
      <TimeAxisGroup
        label={t('roadmap.connections')}
        count={isOpen ? `${shown}` : t('roadmap.foldedCount', { count: shown })}
        fold={{ folded: !isOpen, onToggle: () => unfold(!isUnfolded) }}
      />
      {isOpen &&
        groups.byPlan.map(({ plan, ending, starting }) => {
          const [old, begun] = [found(ending), found(starting)]
          const label = t('roadmap.planMoves', { plan: transitionLabel(plan) })
          return (
            <Fold key={plan.id} label={label} level={1} count={old.length + begun.length}>
              <Fold label={t('roadmap.oldLines')} level={2} count={old.length}>
                <Lines tracks={old} level={2} />
              </Fold>
              <Fold label={t('roadmap.newLines')} level={2} count={begun.length}>
                <Lines tracks={begun} level={2} />
              </Fold>
            </Fold>
          )
        })}
      {isOpen &&
        (groups.byPlan.length === 0 ? (
          <Lines tracks={inNoPlan} level={1} />
        ) : (
          <Fold label={t('roadmap.noPlanLines')} level={1} count={inNoPlan.length}>
            <Lines tracks={inNoPlan} level={1} />
          </Fold>
        ))}
    </>
  )
}

interface FoldProps {
  readonly label: string
  readonly level: RowLevel
  readonly count: number
  readonly children: ReactNode
}

function Fold({ label, level, count, children }: FoldProps) {
  const { finding } = useRoadmap()
  const [isOpen, open] = useState(finding)
  if (count === 0) return null
  return (
    <>
      <TimeAxisGroup
        label={label}
        count={`${count}`}
        level={level}
        fold={{ folded: !isOpen, onToggle: () => open(!isOpen) }}
      />
      {isOpen && children}
    </>
  )
}

interface LinesProps {
  readonly tracks: readonly ConnectionTrack[]
  readonly level: RowLevel
}

function Lines({ tracks, level }: LinesProps) {
  return tracks.map((track) => <ConnectionRow key={track.relation.id} {...track} level={level} />)
}

function ConnectionRow({
  relation,
  sourceName,
  targetName,
  level,
}: ConnectionTrack & Pick<LinesProps, 'level'>) {
  const { t } = useStrings()
  const roadmap = useRoadmap()
  const name = useConnectionName()(relation)
  const { id, validFrom, validUntil } = relation
  const ends = `${sourceName} → ${targetName}`
  const pick = () => roadmap.pick(id)
  return (
    <TimeAxisRow
      label={name}
      title={`${ends}: ${name}`}
      level={level}
      picked={pickedAs(roadmap, id)}
      onOpen={pick}
    >
      <TimeBar
        from={isDay(validFrom) ? validFrom : undefined}
        to={isDay(validUntil) ? validUntil : undefined}
        name={t('lifecycle.live')}
        tone="live"
        says={ends}
        onOpen={pick}
      />
    </TimeAxisRow>
  )
}
