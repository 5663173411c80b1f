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

test('a text of another scope shows nothing of the one around it, whose ids may be the same', async () => {
  const told = '![Theirs](view:landscape)\n\n```ref\ndecision: first\n```'
  const ours = {
    id: 'first',
    number: 1,
    title: 'We decide',
    status: 'proposed',
    date: '2030-01-01',
    body: '',
    signers: [],
  } as const
  await openWorkspace(
    { diagrams: [landscape('landscape', { name: 'Ours' })], decisions: [ours] },
    { others: { it: {} }, children: renderMarkdown(told, { scope: 'it' }) },
  )
  expect((await screen.findByText(/This view cannot be shown here/)).textContent).toMatch(/^Theirs/)
  expect(screen.getByText('decision: first, in the scope this document is about')).toBeTruthy()
})
