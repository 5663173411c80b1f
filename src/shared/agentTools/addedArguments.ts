import { integer, string } from './argumentForms.ts'
import type { Properties } from './argumentForms.ts'
import { LISTS } from './pagedLists.ts'
import type { ToolName } from './toolNames.ts'
import { pagingArguments } from './toolSpec.ts'
import type { Tier } from './toolSpec.ts'

export const SCOPE_ARGUMENT = string('Scope path; "" the organisation.')
export const REVISION_GUARD = integer('Refused if the scope moved past it.', { minimum: 0 })

/** Outside of any scope's model and its history. */
const ON_THE_REGISTER = ['people.list', 'person.add', 'person.leave', 'person.takeBackLeaving'] as const
const ON_THE_TREE = ['scope.create', 'scope.update', 'scope.move', 'scope.remove'] as const

/** Answered over every scope at once; where one of these names a scope, that is a filter of its own. */
const TREE_WIDE = [
  'assignments.list',
  'blocks.list',
  'checks.list',
  'evaluation.read',
  'principle.read',
  'principles.list',
  'principles.suggest',
  'register.list',
  'reportingLines.list',
  'scopes.list',
  'technology.list',
  'topics.list',
  'views.list',
] as const
const ABOUT_THE_APP = ['app.current', 'app.open', 'session.start', 'session.end'] as const

const WITHOUT_SCOPE: ReadonlySet<ToolName> = new Set([
  ...ABOUT_THE_APP,
  ...ON_THE_REGISTER,
  ...ON_THE_TREE,
  ...TREE_WIDE,
  'rules.read',
])

/** No change to a scope that somebody else could have moved on. */
const WITHOUT_GUARD: ReadonlySet<ToolName> = new Set([
  ...ON_THE_REGISTER,
  ...ON_THE_TREE,
  'diagram.inspect',
  'diagram.render',
  'focus',
])

/** The arguments that a tool takes like all others of its sort, so that no row repeats them. */
export function addedArguments(name: ToolName, tier: Tier): Properties {
  const list = LISTS.get(name)
  const isGuarded = (tier === 'write' || tier === 'see') && !WITHOUT_GUARD.has(name)
  return {
    ...(!WITHOUT_SCOPE.has(name) && { scope: SCOPE_ARGUMENT }),
    ...(isGuarded && { ifRevision: REVISION_GUARD }),
    ...(list && pagingArguments(list)),
  }
}
