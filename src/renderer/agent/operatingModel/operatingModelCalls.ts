/*
 * Gathers the operating model's calls into one table keyed by call name, reads spread first and
 * writes after; were two spreads to share a name, the later one would silently win.
 */
import type { Calls } from '../calls/call.ts'
import { ofOrganisation } from './ofOrganisation.ts'
import { operatingRuleCalls } from './operatingRuleCalls.ts'
import { setRaciCells } from './raciCells.ts'
import { operatingModelReads } from './readOperatingModel.ts'
import { responsibilityCalls } from './responsibilityCalls.ts'
import { roleCalls } from './roleCalls.ts'
import { unitTypeCalls } from './unitTypeCalls.ts'

export const operatingModelCalls = {
  ...operatingModelReads,
  ...operatingRuleCalls,
  'raci.set': ofOrganisation(setRaciCells),
  ...responsibilityCalls,
  ...roleCalls,
  ...unitTypeCalls,
} satisfies Calls
