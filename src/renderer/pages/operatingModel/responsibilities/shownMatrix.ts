import type { Translate } from '#shared/words/interpolate.ts'

import type { OrganisationFacts, UnitFact } from '../facts/organisationFacts.ts'
import type { OperatingLook } from '../look.ts'
import { hasPart, type MatrixPart, raciParts, rowsNeeding } from '../matrix/matrixRows.ts'
import type { MatrixView } from '../matrix/matrixView.ts'
import { raciGrid, type RaciGridModel } from '../matrix/raciMatrix.ts'
import type { OperatingModel } from '../operatingModel.ts'

/** What of the matrix is on the screen, and why. */
export interface ShownMatrix {
  readonly unit: UnitFact | undefined
  readonly parts: readonly MatrixPart[]
  /** The group that is looked at; nothing for the whole organisation, or for all that a unit does. */
  readonly part: string | undefined
  /** The look with that group in it. */
  readonly look: OperatingLook
  readonly grid: RaciGridModel
  /** How many rows need exactly one accountable role. */
  readonly needing: number
  /** How many of these a role of the unit has a part in. */
  readonly needingHere: number | undefined
}

interface Asked {
  readonly look: OperatingLook
  readonly view: MatrixView
  readonly facts: Pick<OrganisationFacts, 'units'>
  /** The roles that stay columns without a part. */
  readonly kept: readonly string[]
}

export function shownMatrix(model: OperatingModel, { look: asked, view, facts, kept }: Asked): ShownMatrix {
  const unit = facts.units.find(({ id }) => id === asked.unit)
  const unitRoles = unit?.roles
  const parts = raciParts(model, unitRoles)
  const first = parts.find(({ responsibilities }) => responsibilities.length > 0)?.group
  const part = asked.whole ? undefined : (asked.part ?? (unit ? undefined : first))
  const look = { ...asked, part }
  const needing = rowsNeeding(model)
  const ofUnit = unitRoles && model.roles.filter(({ id }) => unitRoles.includes(id))
  return {
    unit,
    parts,
    part,
    look,
    grid: raciGrid(model, { look, view, unitRoles, added: kept }),
    needing: needing.length,
    needingHere: ofUnit && needing.filter(({ id }) => hasPart(ofUnit, id)).length,
  }
}

export function gridTitle({ look, unit, part, grid }: ShownMatrix, t: Translate): string {
  if (look.needs) return t('operating.rowsNeeding', { count: grid.rows.length })
  if (look.whole) return t('operating.wholeOrganisation')
  if (unit && part === undefined) return unit.name
  return part || t('operating.noGroup')
}
