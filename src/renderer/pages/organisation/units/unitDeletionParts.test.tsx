import { render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { useState } from 'react'
import { expect, test, vi } from 'vitest'

import { worldOf } from '#renderer/model/treeIndex/deletionWorld.ts'
import { indexScopes } from '#renderer/model/treeIndex/treeIndex.ts'
import { unitDeletion, unitsChoiceOf } from '#renderer/model/treeIndex/unitDeletion.ts'
import { translator } from '#shared/words/translate.ts'

import { organisationOf } from '../../../../../test/drivers/organisationOf.ts'
import { UnitDeletionParts } from './UnitDeletionParts.tsx'

const TODAY = '2030-01-01'
const { units, unitTypes } = organisationOf({
  unitTypes: { division: { top: true }, team: { within: ['division'] } },
  units: {
    north: { unitTypeId: 'division' },
    south: { unitTypeId: 'division' },
    ...Object.fromEntries(['a', 'b', 'c', 'd', 'e'].map((id) => [id, { parentId: 'north' }])),
    f: { parentId: 'a' },
  },
})
const model = { name: '', elements: units, unitTypes, relations: [], diagrams: [] }
const world = worldOf(indexScopes([{ path: '', model }]), '', model, TODAY)

function openDeletion(unitId: string) {
  const chosen = vi.fn<(choice: string) => void>()
  const onEnd = vi.fn<(lastDay: string) => void>()
  const same = (id: string) => id
  function Question() {
    const [choice, setChoice] = useState('')
    const plan = unitDeletion(world, [unitId], unitsChoiceOf(choice), TODAY)!
    return (
      <UnitDeletionParts
        plan={plan}
        choice={plan.choice}
        onChoice={(next) => {
          chosen(next)
          setChoice(next)
        }}
        names={{ unit: same, role: same, type: same, scope: same }}
        today={TODAY}
        s={translator('en')}
        onEnd={onEnd}
      />
    )
  }
  render(<Question />)
  return { chosen, onEnd }
}
const choices = () => screen.getAllByRole('radio').map((each) => each.closest('label')?.textContent)

test('units that may not move up go into another unit of the type, and the person may choose otherwise', async () => {
  const { chosen } = openDeletion('north')
  expect(screen.getByText('Inside it: a, b, c and 2 more')).toBeDefined()
  expect(choices()).toHaveLength(3)
  expect(screen.getByRole('combobox').textContent).toContain('south')
  await userEvent.click(screen.getByRole('radio', { name: /Delete it too/ }))
  expect(chosen).toHaveBeenCalledWith('delete')
  expect(screen.queryByRole('combobox')).toBeNull()
})

test('units that fit above move there, and the other choices wait to be asked for', async () => {
  openDeletion('a')
  expect(choices()).toHaveLength(1)
  await userEvent.click(screen.getByRole('button', { name: 'Other choices' }))
  expect(choices()).toHaveLength(3)
})

test('a unit may end on a day in place of being deleted', async () => {
  const { onEnd } = openDeletion('south')
  await userEvent.click(screen.getByRole('button', { name: 'End it instead…' }))
  await userEvent.click(screen.getByRole('button', { name: 'End it' }))
  expect(onEnd).toHaveBeenCalledWith(TODAY)
})
