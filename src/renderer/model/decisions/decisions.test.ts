import { expect, test } from 'vitest'

import { translator } from '#shared/words/translate.ts'
import { landsAndReturns } from '#test/drivers/landsAndReturns.ts'

import { apply } from '../allCommands/applyCommand.ts'
import { plainCommands } from '../commands/plainFamily.ts'
import type { Decision, Signer } from '../kinds/decision.ts'
import { decisionList, fromArrays } from '../kinds/workingModel.ts'
import {
  type DecisionPatch,
  edited,
  formatAdrNumber,
  newAdr,
  nextAdrNumber,
  removeAdr,
  sortAdrs,
  updateAdr,
} from './decisions.ts'

const t = translator('en')
const made = (id: string, number = 1, more: Partial<Decision> = {}): Decision => ({
  ...newAdr({ id, number, title: ` ${id} `, date: '2026-01-01', t }),
  ...more,
})
const say = plainCommands('decisions')
const modelOf = (...decisions: Decision[]) =>
  fromArrays({ name: 'Sales', elements: [], relations: [], diagrams: [], decisions })

test('each new decision gets the next number, and numbers that joined folders repeat stay', () => {
  const list = [made('a', 7), made('b', 9), made('c', 7)]
  const next = [...list, made('d', nextAdrNumber(list))]
  expect(nextAdrNumber(next)).toBe(11)
  expect(nextAdrNumber([])).toBe(1)
  expect(sortAdrs(next).map(({ id, number }) => `${id} ${formatAdrNumber(number)}`)).toEqual([
    'd ADR-0010',
    'b ADR-0009',
    'a ADR-0007',
    'c ADR-0007',
  ])
  expect(decisionList(modelOf(...next))).toEqual(next)
})

test.each<{ patch: DecisionPatch; lands: object }>([
  { patch: { title: ' New ' }, lands: { title: 'New' } },
  { patch: { title: ' ' }, lands: {} },
  { patch: { supersedes: ['x', 'a', 'x'] }, lands: { supersedes: ['x'] } },
  { patch: { supersedes: ['a'], proposedBy: '' }, lands: { supersedes: undefined, proposedBy: undefined } },
])('$patch is written as $lands', ({ patch, lands }) => {
  const held = made('a', 1, { supersedes: ['old'], proposedBy: 'Bo' })
  expect(edited(held, patch)).toEqual({ ...held, ...lands })
})

test('names stay as they were signed, until the verdict is given anew', () => {
  const names = new Map([
    ['ada', 'Ada Lind'],
    ['bo', 'Bo'],
  ])
  const ada: Signer = { name: { person: 'ada' }, verdict: 'approved', signedAt: '2026-01-01' }
  const signed = (list: readonly Decision[], ...signers: Signer[]) =>
    updateAdr(list, 'a', { signers }, (person) => names.get(person))
  const namesIn = ([decision]: readonly Decision[]) => [
    decision?.proposedAs,
    ...(decision?.signers.map(({ signedAs }) => signedAs) ?? []),
  ]

  const first = signed(
    [made('a', 1, { proposedBy: { person: 'bo' } })],
    ada,
    { ...ada, name: 'Cas' },
    { ...ada, name: '' },
  )
  expect(namesIn(first)).toEqual(['Bo', 'Ada Lind', undefined])

  names.set('ada', 'Ada Berg').delete('bo')
  const withAnother = signed(first, { ...ada, role: 'Lead' }, { name: { person: 'bo' }, verdict: 'rejected' })
  expect(namesIn(withAnother)).toEqual(['Bo', 'Ada Lind', undefined])

  const pending = signed(withAnother, { name: ada.name })
  expect(namesIn(pending)).toEqual([undefined, undefined])
  expect(namesIn(signed(pending, { ...ada, signedAt: '2026-02-01' }))).toEqual([undefined, 'Ada Berg'])
})

test('an accepted decision can be replaced, and nothing else', () => {
  const accepted = made('a', 1, { status: 'accepted', signers: [{ name: 'Bo', verdict: 'approved' }] })
  const model = modelOf(accepted, made('open', 2))
  const refusal = { ok: false, reason: 'command.decisionLocked' }
  for (const command of [
    say.update('a', { body: 'Other words' }),
    say.update('a', { signers: [] }),
    say.update('a', { status: 'reviewing' }),
    say.remove('a'),
  ]) {
    expect(apply(model, command, { guarded: true })).toEqual(refusal)
    landsAndReturns(model, command)
  }
  for (const command of [
    say.update('a', { title: 'a', status: 'superseded', date: '2026-02-01', supersededBy: 'b' }),
    say.update('open', { body: 'Other words' }),
    say.remove('open'),
  ]) {
    expect(apply(model, command, { guarded: true }).ok).toBe(true)
  }

  const list = [accepted]
  expect(updateAdr(list, 'a', { title: 'Other' }, () => undefined)).toBe(list)
  expect(removeAdr(list, 'a')).toBe(list)
})
