import { render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { useState } from 'react'
import { expect, test, vi } from 'vitest'

import type { DayMap } from './dayMap.ts'
import { OrderedDateFields } from './OrderedDateFields.tsx'

const inOrder = (days: DayMap = {}) => !(days['live'] && days['gone'] && days['gone'] < days['live'])

function openPhases(start: DayMap) {
  const heard = vi.fn<(days: DayMap | undefined) => void>()
  function Phases() {
    const [days, setDays] = useState<DayMap | undefined>(start)
    return (
      <OrderedDateFields
        keys={['live', 'gone']}
        values={days}
        label={(key) => key}
        accepts={inOrder}
        refusal="Out of order."
        onChange={(next) => {
          heard(next)
          setDays(next)
        }}
      />
    )
  }
  render(<Phases />)
  return heard
}
const field = (name: string) => screen.getByRole<HTMLInputElement>('textbox', { name })
async function retype(name: string, day: string) {
  await userEvent.clear(field(name))
  await userEvent.type(field(name), day)
}

test('a refused day stays in its field, unheard, until another change is accepted', async () => {
  const heard = openPhases({ live: '2026-03-01' })
  await userEvent.type(field('gone'), '01/02/2026')
  expect([field('gone').value, screen.queryAllByText('Out of order.').length]).toEqual(['01/02/2026', 1])
  expect(heard).not.toHaveBeenCalled()

  await retype('live', '01/04/2026')
  expect([field('gone').value, screen.queryAllByText('Out of order.').length]).toEqual(['', 0])
  expect(heard).toHaveBeenLastCalledWith({ live: '2026-04-01' })
})

test('clearing the only day leaves no days at all', async () => {
  const heard = openPhases({ live: '2026-03-01' })
  await userEvent.clear(field('live'))
  expect(heard.mock.calls).toEqual([[undefined]])
})
