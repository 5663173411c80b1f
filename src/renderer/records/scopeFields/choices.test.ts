import { expect, test } from 'vitest'

import type { Element } from '#renderer/model/kinds/element.ts'
import type { Organisation } from '#renderer/model/kinds/organisation.ts'
import { indexScopes } from '#renderer/model/treeIndex/treeIndex.ts'
import { element } from '#test/drivers/openBoard.ts'

import { functionChoices } from './functionChoices.ts'
import { parentChoices } from './parentChoices.ts'

const s = (key: string, values?: object) => (values ? `${key} ${Object.values(values).join()}` : key)

test('functions are offered from here and elsewhere, each once and under where it is defined', () => {
  const area = (id: string, more: Partial<Element> = {}) => element(id, 'function', more)
  const here = [area('buy'), area('pay', { parentId: 'buy' }), area('ship', { ref: 'it' })]
  const scopes = { shop: here, it: [area('ship', { parentId: 'move' }), area('move'), area('sell')] }
  const index = indexScopes(
    Object.entries(scopes).map(([path, elements]) => ({ path, model: { elements, relations: [] } as never })),
  )
  const leave = new Set(['sell'])
  const offered = functionChoices({
    index,
    scope: 'shop',
    elements: here,
    leave,
    s,
    nameOfScope: (path) => path,
  })
  expect(offered.map(({ id, group, note }) => [id, group, note])).toEqual([
    ['buy', 'shop', undefined],
    ['pay', 'shop', 'common.pick.in buy'],
    ['move', 'it', undefined],
    ['ship', 'it', 'common.pick.in move'],
  ])
})

test('units cannot be moved under themselves, what lies inside them, or where they are', () => {
  const unit = (id: string, parentId?: string) => ({
    id,
    kind: 'actor',
    name: id,
    unitTypeId: 'team',
    ...(parentId && { parentId }),
  })
  const units = [unit('all'), unit('north', 'all'), unit('desk', 'north'), unit('south', 'all')]
  const organisation = { units, unitTypes: [{ id: 'team', name: 'Team' }] } as unknown as Organisation
  const choices = parentChoices({
    organisation,
    day: '2030-01-01',
    unitIds: ['north'],
    current: 'all',
    fits: (id) => id !== undefined,
    s,
  })
  expect(choices.map(({ id, note, disabled }) => [id, disabled, note])).toEqual([
    ['all', true, 'unitMove.current'],
    ['desk', true, 'unitMove.inside'],
    ['north', true, 'unitMove.itself'],
    ['south', false, 'common.pick.in all'],
    ['', false, undefined],
  ])
})
