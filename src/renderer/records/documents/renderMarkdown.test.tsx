import { screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test } from 'vitest'

import { element, landscape } from '#test/drivers/openBoard.ts'
import { openWorkspace } from '#test/drivers/openWorkspace.tsx'

import { renderMarkdown } from './renderMarkdown.tsx'

test('an element that a text names leads to what is told of it, in the scope that keeps the text', async () => {
  const { frame, parts, act } = await openWorkspace(
    { elements: [element('desk', 'application', { name: 'Desk' })] },
    {
      others: { it: { elements: [element('mail', 'application', { name: 'Mail' })] } },
      children: (
        <>
          {renderMarkdown('Ask [[Counter]], not [[Mail]].')}
          {renderMarkdown('Sent by [[Mail]].', { scope: 'it' })}
          {renderMarkdown('I write [[Counter]].', { written: true })}
        </>
      ),
    },
  )
  await screen.findByText(/\[\[Counter]], not \[\[Mail]]/)
  await act(() => parts.session.dispatch({ type: 'element.update', id: 'desk', patch: { name: 'Counter' } }))
  expect(screen.getAllByRole('link').map(({ textContent }) => textContent)).toEqual(['Counter', 'Mail'])
  expect(screen.queryByText(/\[\[Counter/)).toBeNull()

  await userEvent.click(screen.getByRole('link', { name: 'Counter' }))
  expect(frame.get().place).toEqual({ scope: 'sales', page: 'document', id: 'desk' })
  await userEvent.click(screen.getByRole('link', { name: 'Mail' }))
  await expect.poll(() => frame.get().place).toEqual({ scope: 'it', page: 'document', id: 'mail' })
})

test('a text of another scope shows no view of the one around it, whose id may be the same', async () => {
  await openWorkspace(
    { diagrams: [landscape('landscape', { name: 'Ours' })] },
    { others: { it: {} }, children: renderMarkdown('![Theirs](view:landscape)', { scope: 'it' }) },
  )
  expect((await screen.findByText(/This view cannot be shown here/)).textContent).toMatch(/^Theirs/)
})
