import type { Command } from '#renderer/model/commands/command.ts'
import { onlyComments } from '#renderer/model/comments/commentThreads.ts'
import { slug } from '#renderer/model/lists/ids.ts'
import type {
  HistoryRepository,
  IndexRepository,
  ScopeTree,
} from '#renderer/model/repositories/repositories.ts'
import { accountOf } from '#shared/protocol/accountOf.ts'
import type { HostedPerson, ScopeFrame } from '#shared/protocol/frames.ts'
import { mayWriteAt, roleAt, writesSomewhere } from '#shared/protocol/grants.ts'
import { isPracticeScope } from '#shared/protocol/serverRules.ts'

/** Where somebody tries things out. It is made once they want to, and nobody else sees it. */
export const practiceScopeOf = (person: HostedPerson): string => `practice--${slug(accountOf(person))}`

/** Whose rights are given scope by scope needs one for where they practise, too. */
export function practising(person: HostedPerson): HostedPerson {
  const { grants } = person
  return grants
    ? { ...person, grants: [...grants, { scope: practiceScopeOf(person), role: 'contributor' }] }
    : person
}

export function sees(person: HostedPerson, address: string): boolean {
  const [top = ''] = address.split('/')
  return (
    !isPracticeScope(address) ||
    top === practiceScopeOf(person) ||
    roleAt(person.grants ?? [], address) !== undefined
  )
}

/** Whoever may write everywhere still leaves alone what others practise. */
export const mayChange = (person: HostedPerson, address: string): boolean =>
  sees(person, address) && mayWriteAt(person, address)

/** Whether they may change what belongs to no single scope. Nobody gets that right by practising. */
export const mayChangeShared = ({ grants, role }: HostedPerson): boolean =>
  writesSomewhere({
    role,
    ...(grants && { grants: grants.filter(({ scope }) => !isPracticeScope(scope)) }),
  })

/** Whoever may read a scope may comment on it. */
export const mayMake = (person: HostedPerson, address: string, commands: readonly Command[]): boolean =>
  mayChange(person, address) || (sees(person, address) && commands.every(onlyComments))

export function treeFor(person: HostedPerson, tree: ScopeTree): ScopeTree {
  const children = tree.root.children.filter(({ address }) => sees(person, address))
  return { ...tree, root: { ...tree.root, children } }
}

export function indexFor(person: HostedPerson, index: IndexRepository): IndexRepository {
  const isSeen = ({ address }: { readonly address: string }) => sees(person, address)
  return {
    id: index.id,
    async read() {
      const { revision, scopes } = await index.read()
      return { revision, scopes: scopes.filter(isSeen) }
    },
    async since(revision) {
      const changes = await index.since(revision)
      return changes && { ...changes, changed: changes.changed.filter(isSeen) }
    },
  }
}

/** Of scopes that are hidden from them there is no history. Takes how a scope is found by its id. */
export function historyFor(
  person: HostedPerson,
  history: HistoryRepository,
  addressOf: (scope: string) => string | undefined,
): HistoryRepository {
  const isSeen = (scope: string) => sees(person, addressOf(scope) ?? '')
  return {
    id: history.id,
    record: async (wanted) => (await history.record(wanted)).filter(({ scope }) => isSeen(scope)),
    entries: (wanted) => history.entries({ ...wanted, scopes: wanted.scopes.filter(isSeen) }),
    stateAt: async (scope, entry) => (isSeen(scope) ? history.stateAt(scope, entry) : undefined),
    unreadAt: async (scope, entry) => (isSeen(scope) ? history.unreadAt?.(scope, entry) : undefined),
    label: async (scope, entry, name) => (isSeen(scope) ? history.label(scope, entry, name) : 'gone'),
  }
}

/** Without the scopes that are hidden from them; the revisions of the index still follow on from each other. */
export function movedFor(person: HostedPerson, { scopes, index, ...frame }: ScopeFrame): ScopeFrame {
  const seen = scopes.filter(({ address }) => sees(person, address))
  const hidden = new Set(scopes.filter((scope) => !seen.includes(scope)).map(({ id }) => id))
  return {
    ...frame,
    scopes: seen,
    ...(index && { index: { ...index, changed: index.changed.filter(({ id }) => !hidden.has(id)) } }),
  }
}
