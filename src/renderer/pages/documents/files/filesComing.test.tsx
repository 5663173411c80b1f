import { act, fireEvent, render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { useState } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'

import { type Attachments, AttachmentsProvider } from '#renderer/records/documents/AttachmentsProvider.ts'
import { type PictureKeeper, PictureKeeperProvider } from '#renderer/records/documents/pictureKeeper.ts'
import { pictureCache } from '#renderer/records/pictures/pictureCache.ts'
import { PicturesContext } from '#renderer/records/pictures/picturesContext.ts'

import { MarkdownEditor } from '../editor/MarkdownEditor.tsx'

beforeEach(() => {
  vi.stubGlobal(
    'IntersectionObserver',
    class {
      observe() {}
      disconnect() {}
    },
  )
})

const picture = (name: string) => new File(['x'], name, { type: 'image/png' })
const paper = (name: string, size = 100) =>
  new File([new Uint8Array(size)], name, { type: 'application/pdf' })

const LIBRARY = new Map(
  ['old.png'].map((name) => [
    name,
    { name, mediaType: 'image/png', contentAddress: name, size: 1, width: 1, height: 1 },
  ]),
)
const CACHE = pictureCache(
  async () => undefined,
  () => {},
)

function open(
  text: string,
  { attachments, ...keeper }: Partial<PictureKeeper> & { attachments?: Attachments } = {},
) {
  const kept: PictureKeeper = {
    add: async (file) => `new-${file.name}`,
    remove: () => {},
    usedBy: () => [],
    ...keeper,
  }
  function Stored() {
    const [value, write] = useState(text)
    return (
      <PicturesContext value={{ path: 'it', entries: LIBRARY, cache: CACHE }}>
        <PictureKeeperProvider value={kept}>
          <AttachmentsProvider value={attachments}>
            <MarkdownEditor variant="pane" label="Text" takesPictures value={value} onChange={write} />
            <input aria-label="Name" />
          </AttachmentsProvider>
        </PictureKeeperProvider>
      </PicturesContext>
    )
  }
  render(<Stored />)
  const area = screen.getByRole<HTMLTextAreaElement>('textbox', { name: 'Text' })
  return {
    area,
    drop: (...files: readonly File[]) => fireEvent.drop(area, { dataTransfer: { files, types: ['Files'] } }),
  }
}

test('pictures come in where the person writes, in their order, and take neither focus nor selection', async () => {
  const arriving: (() => void)[] = []
  const { area, drop } = open('one two', {
    add: (file) => new Promise((arrive) => arriving.push(() => arrive(`new-${file.name}`))),
  })
  act(() => area.setSelectionRange(0, 3))
  drop(picture('a.b.png'), picture('c.png'))
  const name = screen.getByRole('textbox', { name: 'Name' })
  act(() => name.focus())
  for (const count of [1, 2]) {
    await vi.waitFor(() => expect(arriving).toHaveLength(count))
    await act(async () => arriving.at(-1)!())
  }
  await vi.waitFor(() =>
    expect(area.value).toBe('one\n\n![a.b](image:new-a.b.png)\n\n![c](image:new-c.png)\n\n two'),
  )
  expect([document.activeElement, area.selectionStart, area.selectionEnd]).toEqual([name, 0, 3])
})

test('a file that cannot be kept says why, and those after it are still taken', async () => {
  const add = vi.fn<Attachments['add']>(async ({ name }) => {
    if (name === 'b.pdf') throw new Error('offline')
    return name === 'c.pdf' ? { refused: 'It runs when opened.' } : 'id/1'
  })
  const { area, drop } = open('', { attachments: { maxBytes: 1024 * 1024, add, href: String } })
  const said = async (words: RegExp) => expect((await screen.findByRole('alert')).textContent).toMatch(words)
  drop(paper('a.pdf', 2 * 1024 * 1024))
  await said(/a.pdf is too large.* 1 MB/)
  drop(paper('b.pdf'))
  await vi.waitFor(() => said(/b.pdf could not be attached/))
  drop(paper('c.pdf'), paper('d.pdf'))
  await vi.waitFor(() => expect(area.value).toBe('[d.pdf (1 KB)](attachment:id%2F1)\n'))
  expect(add.mock.calls.map(([file, scope]) => [file.name, scope])).toEqual([
    ['b.pdf', 'it'],
    ['c.pdf', 'it'],
    ['d.pdf', 'it'],
  ])
})

test('pasted words come before files, an address makes a link, and what is not taken is left to the browser', () => {
  const { area, drop } = open('one two')
  act(() => area.setSelectionRange(0, 3))
  const paste = (words: string, ...files: readonly File[]) =>
    fireEvent.paste(area, { clipboardData: { getData: () => words, files } })
  expect([paste('words', picture('a.png')), drop(paper('a.pdf'))]).toEqual([true, true])
  expect(paste('https://example.org')).toBe(false)
  expect(area.value).toBe('[one](https://example.org) two')
})

test('the pictures of the scope are put in, and deleted once it is said who shows them', async () => {
  const remove = vi.fn<(name: string) => void>()
  const { area } = open('', { remove, usedBy: () => ['Billing', 'Plan 3'] })
  await userEvent.click(screen.getByRole('button', { name: 'Pictures (1)' }))
  await userEvent.click(screen.getAllByRole('button', { name: 'Insert' })[1]!)
  expect(area.value).toBe('![old](image:old.png)\n')
  await screen.findByText('in this text')

  await userEvent.click(screen.getByRole('button', { name: 'Delete picture old.png' }))
  expect(screen.getByRole('dialog').textContent).toContain('Billing, Plan 3')
  await userEvent.click(screen.getByRole('button', { name: 'Delete' }))
  expect(remove.mock.calls).toEqual([['old.png']])
})
