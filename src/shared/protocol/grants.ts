import { type Grant, type HostedPerson, type Role, ROLES } from './frames.ts'
import { isGrantScope, isPracticeScope } from './serverRules.ts'

/** What somebody may do, as far as their rights decide it. */
export type Rights = Pick<HostedPerson, 'grants' | 'role'>

/** The highest role that the grants give at a scope. One on the organisation opens nobody's practice scope. */
export function roleAt(grants: readonly Grant[], scope: string): Role | undefined {
  if (!isGrantScope(scope)) return undefined
  const given = grants
    .filter((grant) => covers(grant.scope, scope) && !(grant.scope === '' && isPracticeScope(scope)))
    .map(({ role }) => role)
  return ROLES.findLast((role) => given.includes(role))
}

export function mayWriteAt({ grants, role }: Rights, scope: string): boolean {
  return writes(grants ? roleAt(grants, scope) : role)
}

export function writesSomewhere({ grants, role }: Rights): boolean {
  return grants ? grants.some((grant) => writes(grant.role)) : writes(role)
}

const writes = (role: Role | undefined) => role !== undefined && role !== 'viewer'

const covers = (outer: string, scope: string) =>
  outer === '' || scope === outer || scope.startsWith(`${outer}/`)
