import { type LearningPath, practisedIn } from '#renderer/hosted/learning/paths/learningPath.ts'
import { isUnattributed } from '#renderer/model/findings/registerFindings.ts'
import { RECORD_LIST_NAMES } from '#renderer/model/kinds/recordLists.ts'
import { nodesOf, readScopes, type ScopeSnapshot } from '#renderer/model/repositories/readScopes.ts'
import type { ScopeRepository } from '#renderer/model/repositories/repositories.ts'
import { given } from '#shared/given.ts'
import type { HostedPerson } from '#shared/protocol/frames.ts'
import { mayWriteAt } from '#shared/protocol/grants.ts'
import type { Subject } from '#shared/protocol/progressAnswer.ts'
import { isPracticeScope } from '#shared/protocol/serverRules.ts'

type Found = Readonly<Record<string, Subject>>

/** What the openings of a path name for somebody, with what they have made on it. */
export type SubjectsOn = (path: LearningPath, made: Found) => Found

/** What somebody practises on lies where they practise; what they only look at, or put right, is real. */
export async function subjectsFor(
  scopes: ScopeRepository,
  person: HostedPerson,
  findings: readonly Subject[],
): Promise<SubjectsOn> {
  const { root } = await scopes.tree()
  const addresses = nodesOf(root).map(({ address }) => address)
  const read = (await readScopes(scopes, addresses)).filter((scope) => scope !== undefined)
  const [practice, real] = [true, false].map((isPractice) =>
    read.filter(({ path }) => path !== '' && isPracticeScope(path) === isPractice),
  )
  const found = {
    practice: firstOf([...practice!.map(ownIn), ...real!.map(shownIn)]),
    real: firstOf([
      given({ finding: findings.find(({ scope }) => mayWriteAt(person, scope)) }),
      ...real!.filter(({ path }) => mayWriteAt(person, path)).map(ownIn),
      ...real!.map(shownIn),
    ]),
  }
  /** Nothing for what was undone or deleted since. */
  const drawn = (name: string, { scope, id }: Subject): Found => {
    const model = read.find(({ path }) => path === scope)?.model
    const isThere = RECORD_LIST_NAMES.some((list) =>
      model?.[list]?.some((record) => 'id' in record && record.id === id),
    )
    const view = model?.diagrams.find(({ members }) => members.some((member) => member.id === id))
    return isThere ? { [name]: given({ scope, id, view: view?.id }) } : {}
  }
  return (path, made) => ({
    ...(practisedIn(path) ? found.practice : found.real),
    ...Object.assign({}, ...Object.entries(made).map(([name, subject]) => drawn(name, subject))),
  })
}

/** The first of each name holds. */
const firstOf = (each: readonly Found[]): Found => Object.assign({}, ...each.toReversed()) as Found

/** What anybody may look at. */
function shownIn({ path: scope, model: { diagrams } }: ScopeSnapshot): Found {
  const viewOf = (kind: string) => diagrams.find((diagram) => diagram.kind === kind)?.id
  const [board, technology] = [viewOf('layer7'), viewOf('technology')]
  return {
    ...(board !== undefined && { landscape: { scope, view: board } }),
    ...(technology !== undefined && { technologyLandscape: { scope, view: technology } }),
  }
}

/** What somebody may also change. */
function ownIn(snapshot: ScopeSnapshot): Found {
  const { path: scope, model } = snapshot
  const { diagrams, elements, relations, solutions = [] } = model
  const [board, sheet] = ['layer7', 'sheet'].map((kind) => diagrams.find((each) => each.kind === kind))
  const applications = elements.filter(({ kind }) => kind === 'application')
  const outside = applications.filter((each) => each.outside)
  const functions = sheet ? elements.filter(({ kind }) => kind === 'function') : []
  const isCovered = ({ id }: { readonly id: string }) =>
    relations.some(({ type, targetId }) => targetId === id && (type === 'supports' || type === 'assigned'))
  const onBoard = applications.find(({ id }) => board?.members.some((member) => member.id === id))

  const named = (name: string, record?: { readonly id: string }, view?: { readonly id: string }): Found =>
    record ? { [name]: given({ scope, id: record.id, view: view?.id }) } : {}
  return {
    yours: { scope },
    ...shownIn(snapshot),
    ...(board && { board: { scope, view: board.id } }),
    ...named('gap', outside.find(isUnattributed)),
    ...named('outsideApplication', outside[0]),
    ...named('ownApplication', applications[0]),
    ...named('drawnApplication', onBoard, board),
    ...named('capability', functions[0], sheet),
    ...named(
      'uncovered',
      functions.find((each) => !isCovered(each)),
      sheet,
    ),
    ...named(
      'shapedSolution',
      solutions.find(({ state }) => state === 'shaped' || state === 'testing'),
    ),
  }
}
