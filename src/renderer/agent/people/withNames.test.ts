/*
 * One answer with the different ways of mentioning somebody is sent through withNames under both
 * policies, and once with a register that fails to read. The results show which names are filled
 * in, which are replaced and which are left out. The last test looks at told alone, for the
 * address and the pseudonym.
 */
import { expect, test } from 'vitest'

import type { RegisterEntry } from '#renderer/model/people/registerEntry.ts'
import { DEFAULT_POLICY, type NamesPolicy } from '#renderer/model/repositories/namesPolicy.ts'
import { json } from '#shared/agentTools/agentAnswer.ts'

import { connectAgent } from '../../../../test/drivers/agentDriver.ts'
import { jsonIn } from '../calls/jsonAnswer.ts'
import { agentRegister, told } from './agentRegister.ts'
import { withNames } from './withNames.ts'

/**
 * Ann has a name, a2 redirects to her, and Bob is forgotten: his entry has only a pseudonym left.
 */
const people: readonly RegisterEntry[] = [
  { id: 'ann', name: 'Ann Ames', pseudonym: 'KIWI', kind: 'internal', state: 'active' },
  { id: 'a2', mergedInto: 'ann', pseudonym: 'PLUM', kind: 'internal', state: 'active' },
  { id: 'bob', pseudonym: 'FIG', kind: 'internal', state: 'forgotten' },
]

/**
 * Bob's name survives only in proposedAs, beside the reference to him. The plain "by" is a name
 * without any reference.
 */
const said = {
  owner: { person: 'ann' },
  proposedBy: { person: 'bob' },
  proposedAs: 'Bob Bell',
  signers: [{ name: { person: 'ann' }, signedAs: 'Ann Young' }],
  recordedBy: { account: 'acc', name: 'Cy', via: 'Scribe' },
  by: 'Ann Ames',
}

/**
 * Only the reading of the register is replaced; the rest of the connected shell stays as the
 * driver made it.
 */
async function named(agentsSee: NamesPolicy['agentsSee'], tool = 'decision.read', answer: object = said) {
  const { shell } = await connectAgent()
  const read = async () => ({ people, distinct: [], policy: { ...DEFAULT_POLICY, agentsSee } })
  return jsonIn(await withNames(json(answer), tool, { ...shell, people: { ...shell.people, read } }))
}

test('an answer names the people of the register, and keeps the name that somebody forgotten signed with', async () => {
  // Bob's reference gives way to the name he signed with, while Ann's gains her current name and
  // leaves "Ann Young" standing. The account is dropped from recordedBy. "by" stays as it was,
  // since decision.read is not among the tools that tell authors by name.
  expect(await named('names')).toEqual({
    ...said,
    owner: { person: 'ann', name: 'Ann Ames' },
    proposedBy: 'Bob Bell',
    signers: [{ name: { person: 'ann', name: 'Ann Ames' }, signedAs: 'Ann Young' }],
    recordedBy: { name: 'Cy', via: 'Scribe' },
  })
  const recorded = { recordedBy: { person: 'a2' } }
  // The redirect's id is answered as the id it now stands for.
  expect(await named('names', 'x', recorded)).toEqual({ recordedBy: { person: 'ann', name: 'Ann Ames' } })
})

test('where the organisation withholds names, no answer has one', async () => {
  // For changes.list a plain "by" is looked up too: "Ann Ames" fits exactly one entry and becomes
  // her pseudonym.
  const answer = await named('pseudonyms', 'changes.list')
  expect(answer).toMatchObject({
    owner: { person: 'ann', name: expect.stringContaining('KIWI') },
    proposedAsWithheld: true,
    signers: [{ signedAsWithheld: true }],
    recordedBy: { nameWithheld: true, via: 'Scribe' },
    by: expect.stringContaining('KIWI'),
  })
  expect(JSON.stringify(answer)).not.toMatch(/Ann|Bob|Cy/)
  // Dee is not in the register, so no pseudonym can be given; "agent" is no name and stays.
  expect(await named('pseudonyms', 'activity.list', { steps: [{ by: 'Dee' }, { by: 'agent' }] })).toEqual({
    steps: [{ by: 'another author' }, { by: 'agent' }],
  })
})

test('a register that does not read gives no names, and fails no answer', async () => {
  const { shell } = await connectAgent()
  // Without a policy nothing may be named, so the reference keeps its bare id and the signed name
  // is withheld.
  const unread = { ...shell, people: { ...shell.people, read: () => Promise.reject(new Error('offline')) } }
  const answer = jsonIn(await withNames(json(said), 'changes.list', unread))
  expect(answer).toMatchObject({ owner: { person: 'ann' }, proposedAsWithheld: true })
  expect(JSON.stringify(answer)).not.toMatch(/Ann|Bob|Cy/)
})

test('an entry of the register is told without its address, and by its code where names are withheld', () => {
  const entry = { ...people[0]!, email: 'ann@acme.example' }
  const toldOf = (agentsSee: NamesPolicy['agentsSee']) => told(entry, agentRegister([entry], { agentsSee }))
  expect(toldOf('names')).toEqual({
    id: 'ann',
    name: 'Ann Ames',
    kind: 'internal',
    state: 'active',
    hasAddress: true,
  })
  // The id "ann" is still told, so the pattern looks for the full name and for the sign of an
  // address.
  expect(JSON.stringify(toldOf('pseudonyms'))).not.toMatch(/ann ames|@/i)
})
