import type { Finding } from '../checks/finding.ts'
import { endedBy, runsOn } from '../kinds/inForce.ts'
import { ROOT_SCOPE } from '../kinds/scopePaths.ts'
import type { StoredModel } from '../kinds/workingModel.ts'
import { accountabilityGaps } from '../organisation/duties.ts'
import { unitTypeLanes } from '../organisation/unitTypeLanes.ts'

type OperatingModel = Pick<StoredModel, 'responsibilities' | 'roles' | 'unitTypes'>

/** What the operating model leaves open on a day. Only the organisation itself keeps one. */
export function operatingModelFindings(model: OperatingModel, day: string): readonly Finding[] {
  const nowhere = unitTypeLanes(model.unitTypes ?? []).nowhere.filter((type) => !endedBy(type, day))
  return [
    ...accountabilityFindings(model, day),
    ...nowhere.map(({ id, name }) => ({
      key: 'check.unitTypeNowhere' as const,
      scope: ROOT_SCOPE,
      id,
      name,
    })),
  ]
}

/** The responsibilities for which not exactly one role is accountable. */
function accountabilityFindings(
  { responsibilities = [], roles = [] }: OperatingModel,
  day: string,
): readonly Finding[] {
  const inForce = roles.filter((role) => runsOn(role, day))
  return accountabilityGaps(responsibilities, inForce).map(
    ({ responsibility: { id, name }, accountable }) => ({
      key: 'check.accountability',
      scope: ROOT_SCOPE,
      id,
      name,
      ...(accountable.length > 0 && {
        detail: accountable.map((role) => role.name).join(', '),
        fields: accountable.map((role) => role.id),
      }),
    }),
  )
}
