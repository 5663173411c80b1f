import { type Command, transaction } from '../commands/command.ts'
import { patched, replacement } from '../commands/recordChanges.ts'
import type { CheckMark } from '../kinds/checkMark.ts'
import { checkMarkId } from '../kinds/checkMark.ts'
import { ROOT_SCOPE, isWithinScope } from '../kinds/scopePaths.ts'
import type { StoredModel } from '../kinds/workingModel.ts'
import { type Carry, carryModel } from './carryModel.ts'
import type { ScopeDescription } from './scopeContent.ts'

interface Scope extends Pick<ScopeDescription, 'relevantTo'> {
  readonly model: StoredModel
}

/** The scope with every address that it names passed through `carry`. Its own address stays. */
export function carryAddresses<S extends Scope>(scope: S, carry: Carry): S {
  const relevantTo = carriedLinks(scope, carry)
  return { ...scope, model: carryModel(scope.model, carry), ...(relevantTo && { relevantTo }) }
}

/** Where a path leads once the scope at `from` is at `to`. */
export function afterMove(from: string, to: string): Carry {
  return (path) =>
    from !== ROOT_SCOPE && isWithinScope(path, from) ? `${to}${path.slice(from.length)}` : path
}

/** The commands that carry what a scope says of another that has moved; none where it says nothing. */
export function readdressScope(scope: Scope, from: string, to: string): Command[] {
  // A record that breaks a rule of today must find what moved too.
  const held = readdressHeld(scope.model, from, to).map((command) => ({ ...command, put: true }))
  const relevantTo = carriedLinks(scope, afterMove(from, to))
  return [
    ...(held.length > 1 ? [transaction(held)] : held),
    ...(relevantTo ? [{ type: 'scope.describe', patch: { relevantTo } }] : []),
  ]
}

function readdressHeld(model: StoredModel, from: string, to: string): Command[] {
  const next = carryModel(model, afterMove(from, to))
  if (next === model) return []

  const entries = changed(model.elements, next.elements)
    .filter(({ before, after }) => before.ref !== after.ref)
    .map(({ after: { id, ref, name } }) => ({ id, ref, name }))
  const elements = changed(model.elements, next.elements).map(({ before, after }) => ({
    before,
    after: patched(after, { ref: before.ref }).record,
  }))

  return [
    ...(entries.length > 0 ? [{ type: 'standin.refresh', entries }] : []),
    ...updates('element', elements),
    ...updates('assignment', changed(model.assignments, next.assignments)),
    ...updates('cause', changed(model.causes, next.causes)),
    ...updates('observation', changed(model.observations, next.observations)),
    ...changed(model.comments, next.comments).map(({ after }) => ({ type: 'comment.put', comment: after })),
    ...updates('citation', changed(model.citations, next.citations)),
    ...updates('principle', changed(model.principles, next.principles)),
    ...updates('decision', changed(model.decisions, next.decisions)),
    ...changed(model.evaluations, next.evaluations).flatMap(({ before, after, at }) => [
      { type: 'evaluation.remove', id: before.id },
      { type: 'evaluation.add', evaluation: after, at },
    ]),
    ...changed<CheckMark>(model.checkMarks, next.checkMarks).flatMap(({ before, after, at }) => [
      { type: 'checkMark.remove', id: checkMarkId(before) },
      { type: 'checkMark.add', mark: after, at },
    ]),
  ]
}

function carriedLinks({ relevantTo = [] }: Scope, carry: Carry): Scope['relevantTo'] {
  const links = relevantTo.map((link) => ({ ...link, path: carry(link.path) }))
  return links.some(({ path }, at) => path !== relevantTo[at]?.path) ? links : undefined
}

interface Changed<R> {
  readonly before: R
  readonly after: R
}

function changed<R>(
  before: readonly R[] = [],
  after: readonly R[] = [],
): (Changed<R> & { readonly at: number })[] {
  return before.flatMap((record, at) =>
    record === after[at] ? [] : [{ before: record, after: after[at]!, at }],
  )
}

function updates<R extends { readonly id: string }>(kind: string, records: readonly Changed<R>[]): Command[] {
  return records
    .map(({ before, after }) => ({ id: before.id, patch: replacement(before, after) }))
    .filter(({ patch }) => Object.keys(patch).length > 0)
    .map(({ id, patch }) => ({ type: `${kind}.update`, id, patch }))
}
