import './orgTree.css'
import { memo } from 'react'

import { CanvasName } from '#renderer/kit/marks/CanvasName.tsx'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import type { ChartUnit } from '#renderer/model/organisation/chartReading.ts'

import { useChartDrawing, useChartStand } from '../chartDrawing.ts'
import { isOpenTo } from '../chartMoving.ts'
import { type GroupShape, groupShape } from './groupShape.ts'
import { UnitBox } from './UnitBox.tsx'

/** The id of the organisation’s own box. */
const ORGANISATION = ''

interface OrgTreeProps {
  readonly roots: readonly ChartUnit[]
  /** The branch that is shown alone. */
  readonly focused?: ChartUnit | undefined
}

export const OrgTree = memo(function OrgTree({ roots, focused }: OrgTreeProps) {
  if (focused) return <Branch unit={focused} />
  return (
    <div className="chart__branch" data-spreading="">
      <OrganisationBox />
      <Under owner={ORGANISATION} units={roots} shape="across" />
    </div>
  )
})

/** Over all units; a unit that moves can go to the top by it. */
function OrganisationBox() {
  const { acts, nameOfScope } = useChartDrawing()
  const { moving } = useChartStand()
  const state = moving?.stateOf(ORGANISATION)
  const drawn = <CanvasName text={nameOfScope(ROOT_SCOPE)} />
  return (
    <div
      className="kit-card chart__box chart__organisation"
      data-element-id={ORGANISATION}
      data-move={state}
      data-target={moving?.target === ORGANISATION ? '' : undefined}
    >
      <div className="kit-card__name">
        {isOpenTo(state) ? (
          <button type="button" onClick={() => acts.chooseTarget(ORGANISATION)}>
            {drawn}
          </button>
        ) : (
          drawn
        )}
      </div>
    </div>
  )
}

interface UnderProps {
  readonly owner: string
  readonly units: readonly ChartUnit[]
  readonly shape: GroupShape
}

function Under({ owner, units, shape }: UnderProps) {
  if (units.length === 0) return null
  return (
    <div className="chart__under" data-owner={owner} data-shape={shape}>
      {units.map((unit) => (
        <Branch key={unit.id} unit={unit} />
      ))}
    </div>
  )
}

const Branch = memo(function Branch({ unit }: { readonly unit: ChartUnit }) {
  const { pickedId, chosenId, above, tabStop, folded, locatedId, moving } = useChartStand()
  const { id, children } = unit
  const isShut = children.length > 0 && folded.has(id)
  const shape = groupShape(unit, folded)
  return (
    <div className="chart__branch" data-spreading={!isShut && shape !== 'hanging' ? '' : undefined}>
      <UnitBox
        unit={unit}
        isShut={isShut}
        isPicked={id === pickedId}
        holdsPicked={isShut && above.has(id)}
        isTabStop={id === tabStop}
        isLocated={id === locatedId}
        move={moving?.stateOf(id)}
        isTarget={id === moving?.target}
        chosenId={holds(unit, chosenId) ? chosenId : undefined}
      />
      {!isShut && <Under owner={id} units={children} shape={shape} />}
    </div>
  )
})

/** So that a choice redraws the boxes that it is about, and no others. */
function holds({ slots, others }: ChartUnit, assignmentId: string | undefined): boolean {
  if (assignmentId === undefined) return false
  const isChosen = ({ assignment }: { readonly assignment: { readonly id: string } }) =>
    assignment.id === assignmentId
  return others.some(isChosen) || slots.some(({ holders }) => holders.some(isChosen))
}
