import { act, render, screen, within } from '@testing-library/react'
import { expect, test, vi } from 'vitest'

import { useWritingView } from '#renderer/records/documents/useWritingView.ts'

import { MarkdownEditor } from '../editor/MarkdownEditor.tsx'
import { MarkdownFlow, MarkdownFlowBar } from './MarkdownFlow.tsx'

const flowOf = (labels: readonly string[], isWriting = true) => (
  <MarkdownFlow>
    <MarkdownFlowBar words={0} isWriting={isWriting} />
    {labels.map((label) => (
      <MarkdownEditor key={label} variant="flow" label={label} value="" onChange={() => {}} />
    ))}
  </MarkdownFlow>
)

test('the tools in the bar of a flow write in the part that was written last', () => {
  const { rerender } = render(flowOf(['Seen', 'Cost', 'Cause']))
  const area = (label: string) => screen.getByRole<HTMLTextAreaElement>('textbox', { name: label })
  const quote = () => within(screen.getByTestId('md-flow-bar')).queryByRole('button', { name: 'Quote' })
  act(() => quote()!.click())
  expect(area('Seen').value).toBe('> ')

  act(() => area('Cause').focus())
  act(() => quote()!.click())
  expect([area('Seen').value, area('Cause').value]).toEqual(['> ', '> '])

  rerender(flowOf(['Seen', 'Cost']))
  expect(quote()).toBeNull()
  act(() => area('Cost').focus())
  expect(quote()).toBeTruthy()

  rerender(flowOf(['Seen', 'Cost'], false))
  expect(quote()).toBeNull()
  rerender(flowOf(['Seen', 'Cost']))
  expect(quote()).toBeTruthy()
})

test('a preview beside the text goes while the window is too narrow, and comes back', () => {
  const room = Object.assign(new EventTarget(), { matches: false })
  vi.stubGlobal('matchMedia', () => room)
  const View = () => useWritingView().view
  const { container } = render(<View />)
  expect(container.textContent).toBe('write')
  act(() => {
    room.matches = true
    room.dispatchEvent(new Event('change'))
  })
  expect(container.textContent).toBe('side')
})
