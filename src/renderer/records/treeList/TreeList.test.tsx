import { render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { useState } from 'react'
import { expect, test } from 'vitest'

import { TreeList } from './TreeList.tsx'

const NODES = [
  { id: 'sales', label: 'Sales', children: [{ id: 'desk', label: 'Desk' }] },
  { id: 'it', label: 'IT', note: 'empty' },
]

function Tree() {
  const [selected, select] = useState<string>()
  const [open, setOpen] = useState<readonly string[]>([])
  return (
    <TreeList
      label="Units"
      className=""
      nodes={NODES}
      selected={selected}
      onSelect={select}
      isOpen={(id) => open.includes(id)}
      onTurn={(id, isOpen) => setOpen(isOpen ? [...open, id] : open.filter((each) => each !== id))}
    />
  )
}

test('a tree is one tab stop, and walked, unfolded and chosen from by keys', async () => {
  render(<Tree />)
  const names = () => screen.getAllByRole('treeitem').map((row) => row.getAttribute('aria-label'))
  const focused = () => document.activeElement?.getAttribute('aria-label')
  expect(names()).toEqual(['Sales', 'IT, empty'])

  await userEvent.tab()
  await userEvent.keyboard('{ArrowRight}{ArrowRight}{Enter}')
  expect(names()).toEqual(['Sales', 'Desk', 'IT, empty'])
  expect(screen.getByRole('treeitem', { selected: true }).getAttribute('aria-label')).toBe('Desk')
  await userEvent.keyboard('{End}')
  expect(focused()).toBe('IT, empty')
  await userEvent.keyboard('{ArrowUp}{ArrowLeft}')
  expect(focused()).toBe('Sales')
  await userEvent.keyboard('{ArrowLeft}')
  expect(names()).toEqual(['Sales', 'IT, empty'])
})
