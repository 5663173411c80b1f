/*
 * Works the Markdown editor with keys and clicks as a user would, and reads the outcome from its
 * text area. Most tests begin with open, which renders the editor over a small store and answers
 * helpers to select, to read the state and to write from outside. They cover shortcuts and
 * completion, line ends, changes by others, refused words, the template and the preview; the last
 * one checks how a drawn heading is found.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { useState } from 'react'
import { expect, test, vi } from 'vitest'

import { headingsAt } from '#renderer/model/documents/headings.ts'
import { drawnHeading } from '#renderer/records/documents/drawnHeading.ts'
import { ReferencesProvider } from '#renderer/records/references/referencesContext.ts'

import { MarkdownEditor, type MarkdownEditorProps } from './MarkdownEditor.tsx'

/**
 * Both labels match "ord", so a test can tell the first row from the last. The element is written
 * within its line, the view as a paragraph of its own.
 */
const REFERENCES = {
  referables: () =>
    [
      {
        kind: 'element',
        key: 'om',
        label: 'Order Management',
        markdown: '[[Order Management]]',
        block: false,
      },
      { kind: 'view', key: 'v', label: 'Ordering', markdown: '![Ordering](view:v)', block: true },
    ] as const,
  draw: () => undefined,
}

/** An editor whose store takes everything, and others who write in it too. */
function open(text: string, given: Partial<MarkdownEditorProps> = {}) {
  const onChange = vi.fn<(text: string) => void>()
  // Filled while Stored renders. It sets the value directly, so what others write does not show up
  // among the calls of onChange.
  let store: (text: string) => void
  function Stored() {
    const [value, setValue] = useState(text)
    store = setValue
    const write = (next: string) => {
      onChange(next)
      setValue(next)
    }
    return (
      <ReferencesProvider value={REFERENCES}>
        <MarkdownEditor label="Text" {...given} value={value} onChange={write} />
      </ReferencesProvider>
    )
  }
  render(<Stored />)
  const area = screen.getByRole<HTMLTextAreaElement>('textbox')
  return {
    area,
    onChange,
    /** The text with its selection between bars. */
    state: () => {
      // With 4 to 7 selected, "one two" reads "one |two|"; a bare caret shows as two bars side by
      // side.
      const { value, selectionStart, selectionEnd } = area
      return `${value.slice(0, selectionStart)}|${value.slice(selectionStart, selectionEnd)}|${value.slice(selectionEnd)}`
    },
    select: (start: number, end = start) =>
      act(() => {
        area.focus()
        area.setSelectionRange(start, end)
      }),
    othersWrite: (next: string) => act(() => store(next)),
  }
}

// In the key strings "[[" types a single bracket, so "[[[[ord" writes "[[ord", and "{Control>}"
// holds the key down until "{/Control}". In the last case the "/" stands within a line, so no list
// opens and Enter breaks the line.
test.each([
  { text: 'one two', from: 4, to: 7, keys: '{Control>}b{/Control}', after: 'one **|two|**' },
  { text: 'one', from: 0, to: 0, keys: '{Control>}{Shift>}[Digit8]{/Shift}{/Control}', after: '- ||one' },
  { text: '- one', from: 5, to: 5, keys: '{Enter}two', after: '- one\n- two||' },
  { text: '- one', from: 5, to: 5, keys: '{Tab}', after: '  - one||' },
  { text: '', from: 0, to: 0, keys: '/tab{Enter}x', after: '| x|| | Heading |\n|---|---|\n|  |  |\n' },
  { text: '', from: 0, to: 0, keys: '/task{Enter}x', after: '- [ ] x||' },
  { text: 'See ', from: 4, to: 4, keys: '[[[[ord{Enter}.', after: 'See [[Order Management]].||' },
  { text: 'See ', from: 4, to: 4, keys: '@ord{ArrowUp}{Tab}', after: 'See \n\n![Ordering](view:v)\n\n||' },
  { text: 'and', from: 3, to: 3, keys: '/or{Enter}x', after: 'and/or\nx||' },
])('in “$text” the keys $keys leave “$after”', async ({ text, from, to, keys, after }) => {
  const { select, state } = open(text)
  select(from, to)
  await userEvent.keyboard(keys)
  expect(state()).toBe(after)
})

test('a text is stored as it was but for what is written', async () => {
  const { area, onChange, select } = open('one\r\ntwo\r\n')
  select(3)
  // A text area gives its line ends as "\n", so its value differs from the stored text from the
  // start. That alone must not count as a change, or opening a text would rewrite it.
  expect([area.value, onChange.mock.calls]).toEqual(['one\ntwo\n', []])
  await userEvent.keyboard('!')
  // The one key is stored together with the "\r\n" that the field itself does not show.
  expect(onChange.mock.calls).toEqual([['one!\r\ntwo\r\n']])
})

test('what others write comes into the text around the caret, also where it takes back one’s own words', async () => {
  const { onChange, select, state, othersWrite } = open('one two')
  select(4, 7)
  othersWrite('zero one two')
  // "zero " adds five characters before the selection, which moves from 4 and 7 to 9 and 12.
  expect(state()).toBe('zero one |two|')
  // Five presses from here take "zero " away, which leaves the very text that the editor was
  // opened with. It must reach the store all the same.
  select(5)
  await userEvent.keyboard('{Backspace>5}')
  expect([state(), onChange.mock.lastCall]).toEqual(['||one two', ['one two']])
})

test('words that others put in place of those at the caret outlast the next key', async () => {
  const { select, state, othersWrite } = open('one two')
  // The caret at 7 lies beyond the five characters of "three", so it has to come to rest at the
  // end of the new text.
  select(7)
  othersWrite('three')
  await userEvent.keyboard('!')
  expect(state()).toBe('three!||')
})

test('words that the store refuses stay to be written again', async () => {
  const onChange = vi.fn<(text: string) => void>()
  // The value stays "one" whatever is typed, which is how a refusal looks to the editor. Rendering
  // it again with that value must not wipe out " two".
  const editor = <MarkdownEditor label="Text" value="one" onChange={onChange} />
  const { rerender } = render(editor)
  await userEvent.type(screen.getByRole('textbox'), ' two')
  rerender(editor)
  expect(screen.getByRole<HTMLTextAreaElement>('textbox').value).toBe('one two')
})

test('the list leaves an input method its keys, and a dialog around the text every Escape but the first', async () => {
  const { area, state } = open('')
  await userEvent.type(area, '[[[[ord')
  // While an input method is composing, Enter belongs to it, so the list must not choose a row.
  fireEvent.keyDown(area, { key: 'Enter', isComposing: true })
  expect(state()).toBe('[[ord||')

  // fireEvent answers false where a handler has prevented the default. The first Escape closes the
  // list and is claimed; the second finds no list and passes.
  const isLeftToDialog = () => fireEvent.keyDown(area, { key: 'Escape' })
  expect([isLeftToDialog(), isLeftToDialog()]).toEqual([false, true])
  expect(screen.queryByRole('listbox')).toBeNull()
})

test('a blank text takes its template in one press, and a written one the sections that it lacks', async () => {
  const template = { label: 'Template', text: '## Why\n\n## Risks\n' }
  const { area } = open('', { variant: 'pane', template })
  await userEvent.click(screen.getByRole('button', { name: 'Template' }))
  expect(area.value.trim()).toBe(template.text.trim())

  await userEvent.clear(area)
  await userEvent.type(area, '# Why{Enter}')
  await userEvent.click(screen.getByRole('button', { name: 'Insert' }))
  await userEvent.click(screen.getByRole('menuitem', { name: /Risks/ }))
  // The menu writes on a later tick, after it has been told to close, so the text has to be waited
  // for.
  await vi.waitFor(() => expect(area.value).toBe('# Why\n\n## Risks\n'))
  expect(screen.queryByRole('menuitem', { name: /Why/ })).toBeNull()
})

test('in a preview nothing can be pressed, nor reached by Tab', async () => {
  const follow = vi.fn<() => void>()
  const { area } = open('one', {
    renderPreview: (text) => (
      <button type="button" onClick={follow}>
        Read {text}
      </button>
    ),
  })
  await userEvent.click(area)
  await userEvent.click(screen.getByRole('button', { name: 'Preview' }))
  const read = screen.getByRole('button', { name: 'Read one' })
  await userEvent.click(read)
  // The click must not reach the button's own handler, and a tabIndex of -1 keeps it out of the
  // Tab order.
  expect([follow.mock.calls.length, read.tabIndex]).toEqual([0, -1])
  await userEvent.click(screen.getByRole('button', { name: 'Write' }))
  // Asks for the very same element: going to the preview and back must not make a new text area.
  expect(screen.getByRole('textbox')).toBe(area)
})

test('of two headings with the same words each is found where it is drawn', () => {
  const drawing = document.createElement('div')
  // The first and the third heading differ only in level and in a doubled blank, which a browser
  // draws as one.
  drawing.innerHTML = '<h2>Our risks</h2><h2>Costs</h2><h3 id="second">Our  risks</h3>'
  const headings = headingsAt('## Our risks\n## Costs\n### Our  risks')
  // Index 2 is the third heading; a search by words alone could stop at the first, which has no
  // id.
  expect(drawnHeading(drawing, headings, 2)?.id).toBe('second')
})
