import { expect, test } from 'vitest'

import type { Command } from '../commands/command.ts'
import type { StoredModel } from '../kinds/workingModel.ts'
import { afterMove, carryAddresses, readdressScope } from './carryAddresses.ts'
import { carryModel } from './carryModel.ts'
import { emptyContent } from './scopeContent.ts'
import { applySteps } from './scopeSteps.ts'

/** A model that names a scope wherever one can be named. */
function naming(scope: string) {
  const line = { kind: 'solid', to: { scope, unit: 'u', role: 'r' } }
  const day = '2026-01-01'
  return {
    ...emptyContent('A').model,
    elements: [
      { id: 'standin', kind: 'application', name: 'S', lifecycle: 'live', ref: scope },
      {
        id: 'unit',
        kind: 'actor',
        name: 'U',
        lifecycle: 'live',
        scopes: ['x', scope],
        reportingLines: [
          { role: 'r', ...line },
          { role: 'r', kind: 'solid' },
        ],
        capabilities: [{ id: 'c', name: 'C', aspect: { scope, id: 'p', aspect: 1 } }],
      },
      { id: 'plain', kind: 'application', name: 'P', lifecycle: 'live' },
    ],
    assignments: [{ id: 'as', unitId: 'unit', roleId: 'r', person: { person: 'p' }, reportsTo: [line] }],
    causes: [
      {
        id: 'ca',
        number: 1,
        title: 'C',
        state: 'assumed',
        body: '',
        explains: [
          { id: 'o', strength: 'strong' },
          { id: 'o2', scope, strength: 'weak' },
        ],
        history: [{ date: day, kind: 'merged', id: 'x', scope }],
      },
    ],
    observations: [
      {
        id: 'ob',
        number: 1,
        title: 'O',
        date: day,
        impact: 'minor',
        seen: 1,
        body: '',
        history: [{ date: day, kind: 'movedIn', id: 'x', scope }],
      },
    ],
    comments: [
      {
        id: 'co',
        about: { kind: 'element', id: 'unit' },
        by: { person: 'p' },
        at: day,
        body: 'Hello',
        from: { kind: 'element', id: 'x', scope },
      },
    ],
    citations: [
      {
        id: 'ci',
        about: { kind: 'element', id: 'unit' },
        principle: { scope, id: 'p' },
        stance: 'holds',
        on: day,
      },
    ],
    principles: [
      {
        id: 'pr',
        number: 1,
        title: 'P',
        statement: '',
        aspects: [],
        lastAspect: 0,
        groups: [],
        regime: 'fixed',
        status: 'accepted',
        relations: [{ kind: 'refines', to: { scope, id: 'p' } }],
      },
    ],
    evaluations: [
      {
        id: `${scope.replaceAll('/', '.')}~b`,
        block: { scope, id: 'b' },
        contexts: [],
        options: [],
        coverage: {},
      },
    ],
    decisions: [
      {
        id: 'de',
        number: 1,
        title: 'D',
        status: 'accepted',
        body: '',
        signers: [],
        chooses: { evaluation: `${scope.replaceAll('/', '.')}~b`, option: 'o' },
      },
    ],
    checkMarks: [
      { check: 'check.scopeTypeUnserved', key: `${scope} squad`, on: day },
      { check: 'check.causeExplainsObservationBelow', key: `ca ${scope}`, on: day },
      { check: 'check.other', key: scope, on: day },
    ],
  } as unknown as StoredModel
}

const withOwnMark = (model: StoredModel, key: string): StoredModel => ({
  ...model,
  checkMarks: model.checkMarks!.map((mark) => (mark.check === 'check.other' ? { ...mark, key } : mark)),
})

test('every place that names a moved scope names it where it is, and nothing else changes', () => {
  const carry = afterMove('a', 'b/c')
  expect(carryModel(naming('a/x'), carry)).toEqual(withOwnMark(naming('b/c/x'), 'a/x'))
  for (const model of [naming('ab/x'), naming('b')]) expect(carryModel(model, carry)).toBe(model)
  expect(afterMove('', 'b')('a')).toBe('a')
})

test('a scope and the links that say where it is relevant are carried by one map', () => {
  const scope = { path: 'a', model: naming('a'), relevantTo: [{ path: 'a' }, { path: 'x' }] }
  expect(carryAddresses(scope, afterMove('a', 'b'))).toEqual({
    path: 'a',
    model: withOwnMark(naming('b'), 'a'),
    relevantTo: [{ path: 'b' }, { path: 'x' }],
  })
})

test('the commands that carry a scope name only what changed', () => {
  const scope = { model: naming('a/x'), relevantTo: [{ path: 'a/x' }] }
  const [held, described, ...others] = readdressScope(scope, 'a', 'b')
  const said = (held!.commands as Command[]).map(({ type, id, patch }) =>
    [type, id, ...Object.keys(patch ?? {})].filter(Boolean).join(' '),
  )
  expect(said).toEqual([
    'standin.refresh',
    'element.update unit scopes reportingLines capabilities',
    'assignment.update as reportsTo',
    'cause.update ca explains history',
    'observation.update ob history',
    'comment.put',
    'citation.update ci principle',
    'principle.update pr relations',
    'decision.update de chooses',
    'evaluation.remove a.x~b',
    'evaluation.add',
    'checkMark.remove check.scopeTypeUnserved a/x squad',
    'checkMark.add',
    'checkMark.remove check.causeExplainsObservationBelow ca a/x',
    'checkMark.add',
  ])
  expect(described).toEqual({ type: 'scope.describe', patch: { relevantTo: [{ path: 'b/x' }] } })
  expect([others, readdressScope(scope, 'c', 'b')]).toEqual([[], []])
})

test('the commands that carry a scope land whatever else it holds, and change only what they carry', () => {
  const content = { ...emptyContent('A'), model: naming('a/x'), relevantTo: [{ path: 'a/x' }] }
  const steps = readdressScope(content, 'a', 'b').map((command, at) => ({ stepId: `s${at}`, command, at }))
  const answer = applySteps(content, steps)
  expect(answer).toMatchObject({ ok: true })
  expect(answer.ok && answer.content).toEqual(carryAddresses(content, afterMove('a', 'b')))
})
