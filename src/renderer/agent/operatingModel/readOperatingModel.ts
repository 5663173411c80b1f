/*
 * Answers the listing calls from the operating model of the whole organisation and prepares no
 * change. Each handler is wrapped by reading, which takes the index from the window, refuses when
 * the root scope is not in it, and otherwise passes on the arguments and the model. The handlers
 * pick and order the records and turn them into lines.
 */
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import { dutyOf } from '#renderer/model/organisation/duties.ts'
import { inOwnOrder } from '#renderer/model/organisation/ownOrder.ts'
import { typesHolding } from '#renderer/model/organisation/slots.ts'
import { unitTypeLanes } from '#renderer/model/organisation/unitTypeLanes.ts'
import { type AgentAnswer, json, refused } from '#shared/agentTools/agentAnswer.ts'

import type { CallArguments, Calls, WindowCall } from '../calls/call.ts'
import { treeSeen } from '../reads/treeSeen.ts'
import type { OperatingModel } from '../writes/operatingModelSeen.ts'
import { scopeSaid } from '../writes/scopeSaid.ts'
import { responsibilityLine, roleLine, unitTypeLine } from './modelLines.ts'

export const operatingModelReads = {
  'aspectScales.list': reading((_args, { aspectScales }) => json({ scope: ROOT_SCOPE, aspectScales })),
  'responsibilities.list': reading(listResponsibilities),
  'roles.list': reading(listRoles),
  'unitTypes.list': reading((_args, operating) => {
    const { lanes, nowhere } = unitTypeLanes(operating.unitTypes)
    // Types that come back outside the lanes are put last; without them the list would leave those
    // types out.
    const types = [...lanes.flatMap((lane) => lane.types), ...nowhere]
    return json({ scope: ROOT_SCOPE, unitTypes: types.map((type) => unitTypeLine(type, operating)) })
  }),
} satisfies Calls

/** Whatever scope is open, the operating model is that of the organisation. */
function reading<Args>(answer: (args: Args, operating: OperatingModel) => AgentAnswer): WindowCall<Args> {
  return {
    anywhere(args, window) {
      const { index } = treeSeen(window)
      // The root scope is looked for before the model is taken, so a handler runs only when that
      // scope is there.
      return index.scopes().includes(ROOT_SCOPE)
        ? answer(args, index.operatingModel())
        : refused('agent.unknownScope', scopeSaid(ROOT_SCOPE))
    },
  }
}

function listRoles(args: CallArguments<'roles.list'>, operating: OperatingModel): AgentAnswer {
  const { id, unitTypeId, responsibilityId, fields } = args
  const { unitTypes, roles, responsibilities, operatingRules } = operating
  const asked = [
    ['unit type', unitTypeId, unitTypes],
    ['responsibility', responsibilityId, responsibilities],
    ['role', id, roles],
  ] as const
  // A filter naming an unknown record is refused, since an empty list would look like a true
  // answer. The first unknown one, in the order of asked, is the one told.
  for (const [kind, named, records] of asked) {
    if (named && !records.some((record) => record.id === named)) {
      return refused('agent.unknownId', `${kind} ${named}`)
    }
  }
  const describes = Boolean(id) || fields?.includes('description') === true
  // The filters narrow together: a role must pass each one that is given. The unit type filter
  // works through the types whose slots hold the role, as a role record is not asked for its
  // types.
  const wanted = inOwnOrder(roles).filter(
    (role) =>
      (!id || role.id === id) &&
      (!unitTypeId || typesHolding(unitTypes, role.id).some((type) => type.id === unitTypeId)) &&
      (!responsibilityId || dutyOf(role, responsibilityId)),
  )
  // The rules are listed in full whatever the filters, so they may name roles that are not in the
  // list; a role without a record is shown by its id.
  return json({
    scope: ROOT_SCOPE,
    roles: wanted.map((role) => roleLine(role, operating, { describes })),
    rules: operatingRules.map(({ id: kind, role: roleId }) => ({
      kind,
      roleId,
      role: roles.find((role) => role.id === roleId)?.name ?? roleId,
    })),
  })
}

function listResponsibilities(
  { group: asked }: CallArguments<'responsibilities.list'>,
  operating: OperatingModel,
): AgentAnswer {
  // Only a string filters, and it must match exactly; null or nothing lists the responsibilities
  // of all groups.
  const wanted = inOwnOrder(operating.responsibilities).filter(
    ({ group = '' }) => typeof asked !== 'string' || group === asked,
  )
  return json({
    scope: ROOT_SCOPE,
    responsibilities: wanted.map((responsibility) => responsibilityLine(responsibility, operating)),
  })
}
