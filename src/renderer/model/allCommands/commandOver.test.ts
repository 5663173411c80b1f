import { expect, test } from 'vitest'

import type { Command } from '../commands/command.ts'
import type { Evaluation } from '../kinds/evaluation.ts'
import { fromArrays, type StoredModel } from '../kinds/workingModel.ts'
import { apply } from './applyCommand.ts'
import { commandOver } from './commandOver.ts'
import { replacedIn } from './replaced.ts'
import { writeSet } from './writeSet.ts'

const signer = (name: string, more = {}) => ({ name, ...more })
const signed = (verdict: string) => ({ verdict, signedAt: '2026-01-01' })
const decision = (more: object): Partial<StoredModel> => ({
  decisions: [
    {
      id: 'adr',
      number: 1,
      title: 'T',
      status: 'reviewing',
      date: '2026-01-01',
      body: '',
      signers: [],
      ...more,
    },
  ],
})
const evaluation = (coverage: Evaluation['coverage']): Partial<StoredModel> => ({
  evaluations: [
    { id: '-~b', block: { scope: '', id: 'b' }, contexts: [], options: ['buy', 'make'], coverage },
  ],
})
const observation = (seen: number) =>
  ({
    observations: [{ id: 'leak', number: 1, title: 'Leak', seen, history: [] }],
  }) as unknown as Partial<StoredModel>
const modelOf = (more: Partial<StoredModel>) =>
  fromArrays({ name: 'Sales', elements: [], relations: [], diagrams: [], ...more })
const write = (patch: object): Command => ({ type: 'decision.update', id: 'adr', patch })
const rate = (coverage: object): Command => ({ type: 'evaluation.update', id: '-~b', patch: { coverage } })

const both = [signer('Ada'), signer('Bo')]
const boApproved = [signer('Ada'), signer('Bo', signed('approved'))]

test.each<{
  what: string
  began: Partial<StoredModel>
  mine: Command
  now: Partial<StoredModel>
  lands: object
  disputed?: string[]
}>([
  {
    what: 'two who sign at once have both signed',
    began: decision({ signers: both }),
    mine: write({ signers: [signer('Ada', signed('rejected')), signer('Bo')] }),
    now: decision({ signers: boApproved }),
    lands: { signers: [signer('Ada', signed('rejected')), signer('Bo', signed('approved'))] },
  },
  {
    what: 'other verdicts of one signer are disputed, and mine stands',
    began: decision({ signers: both }),
    mine: write({ signers: [signer('Ada'), signer('Bo', signed('rejected'))] }),
    now: decision({ signers: boApproved }),
    lands: { signers: [signer('Ada'), signer('Bo', signed('rejected'))] },
    disputed: ['decision/adr/signers'],
  },
  {
    what: 'a list that was only repeated stays as others left it',
    began: decision({ signers: both }),
    mine: write({ title: 'Mine', signers: both }),
    now: decision({ signers: boApproved }),
    lands: { title: 'Mine', signers: boApproved },
    disputed: ['decision/adr/title'],
  },
  {
    what: 'a list that neither had before holds what both began it with',
    began: decision({}),
    mine: write({ supersedes: ['one'] }),
    now: decision({ supersedes: ['two'] }),
    lands: { supersedes: ['one', 'two'] },
  },
  {
    what: 'cells that each side filled are all filled',
    began: evaluation({ buy: { c1: { level: 1 } } }),
    mine: rate({ buy: { c1: { level: 1 }, c2: { level: 2 } } }),
    now: evaluation({ buy: { c1: { level: 4 } }, make: { c1: { level: 3 } } }),
    lands: { coverage: { buy: { c1: { level: 4 }, c2: { level: 2 } }, make: { c1: { level: 3 } } } },
  },
  {
    what: 'cells that each side emptied are all empty',
    began: evaluation({ buy: { c1: { level: 1 }, c2: { level: 2 } } }),
    mine: rate({ buy: { c1: { level: 1 } } }),
    now: evaluation({ buy: { c2: { level: 2 } } }),
    lands: { coverage: { buy: {} } },
  },
  {
    what: 'what two people see again at once was seen two times more',
    began: observation(9),
    mine: { type: 'observation.update', id: 'leak', patch: { seen: 10 } },
    now: observation(10),
    lands: { seen: 11 },
  },
])('$what', ({ began, mine, now, lands, disputed = [] }) => {
  const { command, agrees } = commandOver(mine, replacedIn(modelOf(began), [mine]), modelOf(now))
  expect(command).toEqual({ ...mine, patch: lands })
  expect([...writeSet(mine)].filter((key) => !agrees(key))).toEqual(disputed)
  expect(apply(modelOf(now), command).ok).toBe(true)
})
