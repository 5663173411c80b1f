import { useState } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Menu } from '#renderer/kit/surfaces/Menu.tsx'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import type { ChartUnit } from '#renderer/model/organisation/chartReading.ts'

import { AssignPopover } from '../assignments/AssignDialog.tsx'
import { useChartDrawing, useChartStand } from './chartDrawing.ts'
import { unitMenu } from './unitMenu.ts'

/** What has opened at a box: its menu, or the question who takes a vacant place. */
export type Popped = { readonly anchor: HTMLElement } & (
  | { readonly unit: ChartUnit }
  | { readonly unitId: string; readonly roleId: string }
)

interface BoxPopProps {
  readonly popped: Popped
  readonly onClose: () => void
}

export function BoxPop({ popped, onClose }: BoxPopProps) {
  const { t } = useStrings()
  const drawing = useChartDrawing()
  const { folded } = useChartStand()
  if ('unit' in popped) {
    const { unit, anchor } = popped
    return (
      <Menu
        open
        anchorEl={anchor}
        label={unit.name}
        items={unitMenu(unit, drawing, folded.has(unit.id), t)}
        onClose={onClose}
      />
    )
  }

  return <FillVacancy popped={popped} onClose={onClose} />
}

interface FillVacancyProps {
  readonly popped: Extract<Popped, { readonly roleId: string }>
  readonly onClose: () => void
}

function FillVacancy({ popped: { unitId, roleId, anchor }, onClose }: FillVacancyProps) {
  const drawing = useChartDrawing()
  const { organisation } = drawing.here.at
  const now = recordsById(organisation.units).get(unitId)
  // Whoever is answering keeps their words when somebody else deletes the unit.
  const [asked] = useState(now)
  const unit = now ?? asked
  return (
    unit && (
      <AssignPopover
        anchor={anchor}
        organisation={organisation}
        unit={unit}
        asked={{ mode: 'new', roleId }}
        day={drawing.day}
        mayStaff={(role) => drawing.mayStaff(unitId, role)}
        onClose={onClose}
      />
    )
  )
}
