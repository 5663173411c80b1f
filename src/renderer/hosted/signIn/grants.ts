import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import type { ProviderParts } from '#renderer/shell/sources/providerParts.ts'
import { type HostedPerson, type Role, ROLES } from '#shared/protocol/frames.ts'
import { mayWriteAt, type Rights, roleAt, writesSomewhere } from '#shared/protocol/grants.ts'
import { isPracticeScope } from '#shared/protocol/serverRules.ts'

/** Where this person may only read, by the rights that they have when it is asked. */
export function reading(you: () => Rights | null): Required<Pick<ProviderParts, 'readOnlyAt' | 'readsOnly'>> {
  return {
    readsOnly() {
      const now = you()
      return !now || !writesSomewhere(now)
    },
    readOnlyAt: (scope) => !mayWrite(you(), scope),
  }
}

/** Whoever may write in the organisation may do so everywhere. */
export const mayWrite = (you: Rights | null, scope: string): boolean =>
  you !== null && (mayWriteAt(you, ROOT_SCOPE) || mayWriteAt(you, scope))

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
