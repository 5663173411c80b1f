import { expect, test } from 'vitest'

import type { BoardEdit } from '#renderer/diagram/edits/boardEdit.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'
import { same } from '#renderer/model/lists/sameData.ts'

import { after, element, openBoard } from '../../../../test/drivers/openBoard.ts'
import { setHostedOn, setMaintainedBy, setRealises, setUses, type TechnologyAt } from './technologyLines.ts'

const line = (
  id: string,
  type: Relation['type'],
  sourceId: string,
  targetId: string,
  validUntil?: string,
) => ({
  id,
  type,
  sourceId,
  targetId,
  ...(validUntil && { validUntil }),
})
const open = openBoard({
  elements: [
    element('crm', 'application'),
    element('shop', 'application'),
    element('cloud', 'platform'),
    element('cellar', 'platform'),
    element('mail', 'platformService'),
    element('ada', 'actor'),
  ],
  relations: [
    line('before', 'hostedOn', 'crm', 'cellar', '2024-12-31'),
    line('now', 'hostedOn', 'crm', 'cloud'),
    line('used', 'uses', 'crm', 'cellar', '2024-12-31'),
    line('uses', 'uses', 'crm', 'cloud'),
    line('offers', 'realises', 'cloud', 'mail'),
    line('cares', 'assigned', 'ada', 'crm'),
  ],
  diagrams: [{ id: 'board', kind: 'technology', name: 'Technology', members: [] }],
})
const at: TechnologyAt = { ...open, today: '2025-01-01' }
const held = element('lake', 'platform', { ref: 'it' })

test.each<{ what: string; edit: BoardEdit | undefined; lines: readonly string[] }>([
  {
    what: 'hosted on another platform',
    edit: setHostedOn(at, 'crm', 'cellar'),
    lines: ['hostedOn crm cellar'],
  },
  {
    what: 'hosted by another scope',
    edit: setHostedOn(at, 'crm', 'lake', held),
    lines: ['hostedOn crm lake'],
  },
  { what: 'hosted nowhere', edit: setHostedOn(at, 'crm'), lines: [] },
  {
    what: 'hosted for the first time',
    edit: setHostedOn(at, 'shop', 'cloud'),
    lines: ['hostedOn shop cloud'],
  },
  {
    what: 'using again what it once used',
    edit: setUses(at, 'crm', ['cellar']).edit,
    lines: ['uses crm cellar'],
  },
  { what: 'offering nothing', edit: setRealises(at, 'cloud', []), lines: [] },
  { what: 'cared for by another', edit: setMaintainedBy(at, 'crm', 'lake'), lines: ['assigned lake crm'] },
])('something can be $what, and what has ended stays as it was', ({ edit, lines }) => {
  const { relations } = after(open, edit).model
  const changed = relations.filter((each) => !open.model.relations.some((before) => same(before, each)))
  expect(changed.map(({ type, sourceId, targetId }) => `${type} ${sourceId} ${targetId}`)).toEqual(lines)
  expect(relations.filter(({ validUntil }) => validUntil)).toHaveLength(2)
})

test('what is so already changes nothing', () => {
  expect(setHostedOn(at, 'crm', 'cloud')).toBeUndefined()
  expect(setUses(at, 'crm', ['cloud'])).toEqual({ refused: [] })
  expect(setRealises(at, 'cloud', ['mail'])).toBeUndefined()
  expect(setMaintainedBy(at, 'crm', 'ada')).toBeUndefined()
})

test('an element uses what it can, and hears what it cannot', () => {
  const { edit, refused } = setUses(at, 'crm', ['crm', 'lake', 'lake', 'nobody', 'shop', 'cloud'], [held])
  expect(refused).toEqual(['nobody', 'shop'])
  const { elements, relations } = after(open, edit).model
  expect(elements.at(-1)).toEqual(held)
  expect(relations.at(-1)).toMatchObject({ type: 'uses', sourceId: 'crm', targetId: 'lake' })
  expect(relations).toHaveLength(open.model.relations.length + 1)
})
