import type { ProviderParts } from '#renderer/shell/sources/providerParts.ts'
import { type HostedPerson, type Role, ROLES } from '#shared/protocol/frames.ts'
import { mayWriteAt, type Rights, roleAt, writesSomewhere } from '#shared/protocol/grants.ts'
import { isPracticeScope } from '#shared/protocol/serverRules.ts'

export interface Writing extends Pick<ProviderParts, 'readOnlyAt'> {
  readonly readOnly?: true
}

/** What this person may write; nothing is said where that is everything. */
export function writing(you: Rights | null): Writing {
  if (!you || !writesSomewhere(you)) return { readOnly: true }
  if (!you.grants || you.grants.some(({ scope, role }) => scope === '' && role !== 'viewer')) return {}
  return { readOnlyAt: (scope) => !mayWriteAt(you, scope) }
}

/** Who may comment, and remove the comments of others. Whoever may read a scope may comment on it. */
export function commenting(
  you: () => Pick<HostedPerson, 'grants' | 'person'> | null,
): NonNullable<ProviderParts['comments']> {
  const roleHere = (scope: string) => {
    const { grants, person } = you() ?? {}
    return grants && person !== undefined ? roleAt(grants, scope) : undefined
  }
  return {
    mayComment: (scope) => roleHere(scope) !== undefined,
    mayModerate: (scope) => roleHere(scope) === 'administrator',
  }
}

/** The role that a person is shown with: the highest they have anywhere but where they practise. */
export function shownRole({ grants = [], role }: Rights): Role {
  const held = grants.filter(({ scope }) => !isPracticeScope(scope)).map((grant) => grant.role)
  return ROLES.findLast((each) => held.includes(each)) ?? role
}

const ROLE_KEYS: Readonly<Record<Role, string>> = {
  viewer: 'hosted.role.viewer',
  contributor: 'hosted.role.contributor',
  administrator: 'hosted.role.administrator',
}

export const roleKey = (role: Role): string => ROLE_KEYS[role]
