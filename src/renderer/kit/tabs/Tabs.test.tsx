import { render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { useState } from 'react'
import { expect, test, vi } from 'vitest'

import { TabPanel, Tabs } from './Tabs.tsx'

const ITEMS = [
  { value: 'facts', label: 'Facts' },
  { value: 'gone', label: 'Gone', hidden: true },
  { value: 'look', label: 'Look' },
  { value: 'talk', label: 'Comments', count: 2 },
]

function Strip({ first }: { first: string }) {
  const [value, choose] = useState(first)
  return (
    <>
      <Tabs id="record" label="Record" items={ITEMS} value={value} onChange={choose} />
      <TabPanel id="record" value={value}>
        About {value}
      </TabPanel>
    </>
  )
}

test.each([
  { from: 'facts', keys: '{ArrowLeft}', reached: 'Comments 2' },
  { from: 'facts', keys: '{ArrowRight}', reached: 'Look' },
  { from: 'talk', keys: '{ArrowDown}', reached: 'Facts' },
  { from: 'look', keys: '{End}', reached: 'Comments 2' },
  { from: 'talk', keys: '{Home}', reached: 'Facts' },
  { from: 'gone', keys: 'x', reached: 'Facts' },
])('$keys from $from chooses the tab $reached, with its panel', async ({ from, keys, reached }) => {
  render(<Strip first={from} />)
  await userEvent.tab()
  await userEvent.keyboard(keys)

  const tab = screen.getByRole('tab', { name: reached })
  expect(screen.getAllByRole('tab', { selected: true })).toEqual([tab])
  expect(document.activeElement).toBe(tab)
  expect(screen.queryAllByRole('tabpanel', { name: reached })).toHaveLength(from === 'gone' ? 0 : 1)
})

test('the tab that is open is not opened again, since that may lead elsewhere', async () => {
  const choose = vi.fn()
  render(<Tabs label="Record" items={ITEMS} value="facts" onChange={choose} />)
  await userEvent.click(screen.getByRole('tab', { name: 'Facts' }))
  await userEvent.keyboard('{Home}')
  expect(choose).not.toHaveBeenCalled()
})
