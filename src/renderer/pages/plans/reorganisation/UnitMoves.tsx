import { type FormEvent, useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { DateField } from '#renderer/kit/fields/DateField.tsx'
import { SelectField } from '#renderer/kit/fields/SelectField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Section } from '#renderer/kit/pages/Section.tsx'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import { isDay } from '#renderer/model/kinds/storedDays.ts'
import type { UnitMove } from '#renderer/model/kinds/transition.ts'
import { makesLoop } from '#renderer/model/organisation/organisationOn.ts'
import { compareUnits, unitTypeRank } from '#renderer/model/organisation/ownOrder.ts'
import { movesWith } from '#renderer/model/plans/planDays.ts'

import { usePlan } from '../planContext.ts'
import type { PlanOrganisation } from './usePlanOrganisation.ts'

interface UnitMovesProps {
  readonly facts: PlanOrganisation
}

/** The units that a plan puts under others, each from its day on. */
export function UnitMoves({ facts }: UnitMovesProps) {
  const { t } = useStrings()
  const { plan, mayWrite, set } = usePlan()
  const { moves = [] } = plan
  const line = useMoveLine(facts)
  return (
    <Section title={t('move.moves')}>
      {moves.length === 0 && <p>{t('move.movesNone')}</p>}
      <ul>
        {moves.map((move) => (
          <li key={move.unitId}>
            {line(move)}{' '}
            {mayWrite && (
              <Button
                variant="quiet"
                size="small"
                aria-label={t('move.moveRemove', { unit: facts.unitName(move.unitId) })}
                onClick={() => void set({ moves: movesWith(moves, move.unitId) })}
              >
                {t('plan.remove')}
              </Button>
            )}
          </li>
        ))}
      </ul>
      {mayWrite && <AddMove facts={facts} />}
      <p className="plan-note">{t('move.movesHint')}</p>
    </Section>
  )
}

export function useMoveLine({ unitName, leadsNowhere }: PlanOrganisation): (move: UnitMove) => string {
  const { t, language } = useStrings()
  return (move) => {
    const { unitId, parentId, on } = move
    return t(leadsNowhere(move) ? 'move.moveLineGone' : 'move.moveLine', {
      unit: unitName(unitId),
      parent: parentId === undefined ? t('unit.top') : unitName(parentId),
      day: formatDay(on, language),
    })
  }
}

const TOP = ''

function AddMove({ facts: { organisation, unitName } }: UnitMovesProps) {
  const { t } = useStrings()
  const { plan, set } = usePlan()
  const [unitId, setUnit] = useState('')
  const [parentId, setParent] = useState(TOP)
  const [on, setOn] = useState(plan.to ?? '')

  const units = organisation.units.toSorted(compareUnits(unitTypeRank(organisation.unitTypes)))
  const isReady = unitId !== '' && isDay(on)
  // The plan's own move of the unit goes when this one comes.
  const others = (organisation.moves ?? []).filter(
    (move) => move.plan.id !== plan.id || move.unitId !== unitId,
  )
  const loops = (id: string) =>
    isReady && makesLoop({ units: organisation.units, moves: others }, { unitId, parentId: id, on })
  const parents = units.filter(({ id }) => id !== unitId && !loops(id))
  const parent = parents.some(({ id }) => id === parentId) ? parentId : TOP
  const optionOf = ({ id }: (typeof units)[number]) => ({ value: id, label: unitName(id) })

  function add(submission: FormEvent) {
    submission.preventDefault()
    if (!isReady) return
    const move = { on, ...(parent !== TOP && { parentId: parent }) }
    if (!set({ moves: movesWith(plan.moves, unitId, move) })) return
    setUnit('')
    setParent(TOP)
  }
  return (
    <form noValidate className="plan-move" data-sheet-add="" onSubmit={add}>
      <SelectField label={t('move.unit')} value={unitId} options={units.map(optionOf)} onChange={setUnit} />
      <SelectField
        label={t('move.parent')}
        value={parent}
        options={[{ value: TOP, label: t('unit.top') }, ...parents.map(optionOf)]}
        onChange={setParent}
      />
      <DateField label={t('move.on')} value={on} onChange={setOn} />
      <Button type="submit" disabled={!isReady}>
        {t('move.add')}
      </Button>
    </form>
  )
}
