import type { Command } from '../commands/command.ts'
import { plainCommands } from '../commands/plainFamily.ts'
import { replacement } from '../commands/recordChanges.ts'
import { carryThread } from '../comments/carryThread.ts'
import type { Citation } from '../kinds/citation.ts'
import type { Comment } from '../kinds/comment.ts'
import { citationList, commentList, commentsOf, type Model, principlesOf } from '../kinds/workingModel.ts'
import { type MergedPrinciples, mergePrinciples } from './mergePrinciples.ts'
import { citationPrincipleRefusal, isStanding } from './principleRefusal.ts'

export interface PrincipleMerge extends Pick<MergedPrinciples, 'renumbered'> {
  /** To be landed as one. */
  readonly commands: readonly Command[]
}

/**
 * Has one principle of a scope absorb others, with what this scope's records and comments say of them. Nothing when
 * there is nothing left to absorb: what was absorbed once would bring its claims a second time.
 */
export function principleMerge(
  model: Model,
  scope: string,
  into: string,
  from: readonly string[],
): PrincipleMerge | undefined {
  const principles = principlesOf(model)
  const survivor = principles.get(into)
  const absorbed = [...new Set(from)]
    .filter((id) => id !== into)
    .flatMap((id) => principles.get(id) ?? [])
    .filter(isStanding)
  if (!survivor || !isStanding(survivor) || absorbed.length === 0) return undefined

  const merged = mergePrinciples(survivor, absorbed)
  const say = plainCommands('principles')
  return {
    commands: [
      // An accepted principle takes on the claims of others without a note that it was sharpened.
      { ...say.update(into, replacement(survivor, merged.survivor)), put: true },
      ...absorbed.map(({ id }) => say.update(id, { mergedInto: into })),
      ...carriedCitations(citationList(model), scope, merged),
      ...carriedThreads(model, scope, merged),
    ],
    renumbered: merged.renumbered,
  }
}

/** A record that said the same of both principles says it once. */
function carriedCitations(
  citations: readonly Citation[],
  scope: string,
  { survivor, absorbed, renumbered }: MergedPrinciples,
): Command[] {
  const say = plainCommands('citations')
  const gone = new Set(absorbed.map(({ id }) => id))
  const numbers = new Map(renumbered.map(({ from, aspect, now }) => [JSON.stringify([from, aspect]), now]))
  const here = citations.filter(({ principle }) => principle.scope === scope)
  const said = new Set(here.filter(({ principle }) => principle.id === survivor.id).map(sayingOf))

  return here.flatMap((citation) => {
    const { id, principle, aspect, stance } = citation
    if (!gone.has(principle.id)) return []
    // Who deviated from a flexible principle did not deviate from the fixed one that took it in.
    if (citationPrincipleRefusal(survivor, stance) === 'principleFixed') return []
    // An aspect that was taken away has no number there: its old one may stand for another claim.
    const now = numbers.get(JSON.stringify([principle.id, aspect]))
    const saying = sayingOf({ ...citation, aspect: now })
    if (said.has(saying)) return say.remove(id)
    said.add(saying)
    return say.update(id, {
      principle: { scope, id: survivor.id },
      ...(aspect !== undefined && { aspect: now }),
    })
  })
}

type Said = Pick<Citation, 'about' | 'stance'> & { readonly aspect?: number | undefined }

const sayingOf = ({ about, stance, aspect }: Said) => JSON.stringify([about.kind, about.id, stance, aspect])

function carriedThreads(model: Model, scope: string, { survivor, absorbed }: MergedPrinciples): Command[] {
  const into = { kind: 'principle', id: survivor.id }
  const carried = absorbed.reduce<readonly Comment[]>((comments, { id }) => {
    const home = { scope, comments }
    return carryThread(home, home, { kind: 'principle', id }, into).to
  }, commentList(model))
  const held = commentsOf(model)
  return carried
    .filter((comment) => comment !== held.get(comment.id))
    .map((comment) => ({ type: 'comment.put', comment }))
}
