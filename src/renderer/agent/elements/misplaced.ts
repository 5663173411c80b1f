import type { Element } from '#renderer/model/kinds/element.ts'
import { unitFits } from '#renderer/model/organisation/unitMove.ts'

import type { WriteView } from '../session/toolView.ts'
import { organisationSeenHere } from '../writes/organisationSeenHere.ts'
import { isUnitKeptHere } from './parentPatch.ts'

/** A unit is put also where its type may not sit, and is then found by the checks. */
export function misplaced(unit: Element, view: WriteView): object {
  if (!isUnitKeptHere(unit) || unitFits(organisationSeenHere(view).organisation, unit, unit.parentId))
    return {}
  return {
    misplaced: true,
    hint: 'its unit type may not sit there, so it shows as misplaced (check.unitMisplaced) until it moves again or the type is allowed there',
  }
}
