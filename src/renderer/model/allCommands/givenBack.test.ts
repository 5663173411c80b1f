import { expect, test } from 'vitest'

import type { Command } from '../commands/command.ts'
import type { Element } from '../kinds/element.ts'
import { fromArrays } from '../kinds/workingModel.ts'
import { apply } from './applyCommand.ts'
import { givenBack } from './givenBack.ts'
import { replacedIn } from './replaced.ts'

type Fields = Pick<Element, 'ratings' | 'scopes'>

const modelOf = (fields: Fields) => {
  const billing: Element = { id: 'billing', kind: 'function', name: 'Billing', lifecycle: 'live', ...fields }
  return fromArrays({ name: 'Sales', elements: [billing], relations: [], diagrams: [] })
}

test.each<{ what: string; began: Fields; mine: Fields; theirs: Fields; unattended?: true; back: Fields[] }>([
  {
    what: 'an entry that was added meanwhile',
    began: { scopes: ['a'] },
    mine: { scopes: ['a', 'mine'] },
    theirs: { scopes: ['a', 'theirs'] },
    unattended: true,
    back: [{ scopes: ['a', 'mine', 'theirs'] }],
  },
  {
    what: 'an entry that was added without having seen the others, and takes none of these out',
    began: { scopes: ['a'] },
    mine: { scopes: ['a', 'mine'] },
    theirs: { scopes: ['theirs'] },
    back: [{ scopes: ['a', 'mine', 'theirs'] }],
  },
  {
    what: 'a part that was changed meanwhile',
    began: { ratings: { cost: 1, risk: 1 } },
    mine: { ratings: { cost: 1, risk: 5 } },
    theirs: { ratings: { cost: 3, risk: 1 } },
    back: [{ ratings: { cost: 3, risk: 5 } }],
  },
  {
    what: 'nothing that only this change wrote',
    began: { scopes: ['a'] },
    mine: { scopes: ['mine'] },
    theirs: { scopes: ['a'] },
    back: [],
  },
  {
    what: 'nothing that an unattended change would have to take out',
    began: { scopes: ['a', 'b'] },
    mine: { scopes: ['a', 'b', 'mine'] },
    theirs: { scopes: ['a'] },
    unattended: true,
    back: [],
  },
])('a change that has landed gives back $what', ({ began, mine, theirs, unattended = false, back }) => {
  const command: Command = { type: 'element.update', id: 'billing', patch: mine }
  const replaced = replacedIn(modelOf(began), [command])
  const before = modelOf(theirs)
  const landed = apply(before, command)
  const given = landed.ok && givenBack({ command, replaced, unattended }, before, landed.model)
  expect(given).toEqual(back.map((patch) => ({ ...command, patch })))
})
