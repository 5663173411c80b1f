import { render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'

import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { areaOnPicture } from '#renderer/records/pictures/areaOnPicture.ts'
import { type ViewEmbeds, ViewEmbedsProvider } from '#renderer/records/pictures/embedsContext.ts'

import { MarkdownView } from './MarkdownView.tsx'

const cell = (id: string, x: number) =>
  `<mxCell id="${id}" vertex="1" parent="1"><mxGeometry x="${x}" y="100" width="50" height="50" as="geometry"/></mxCell>`
const drawing: StoredDiagram = {
  id: 'drawn',
  kind: 'drawing',
  name: 'Sketch',
  members: [],
  drawing: {
    xml: `<mxGraphModel><root><mxCell id="0"/><mxCell id="1" parent="0"/>${cell('a', 100)}${cell('b', 250)}</root></mxGraphModel>`,
    picture: 'sha256:1',
    links: [{ shapeId: 'b', elementId: 'billing', area: { x: 250, y: 100, width: 50, height: 50 } }],
  },
}
const board: StoredDiagram = { id: 'board', kind: 'layer7', name: 'Today', members: [] }
const SVG = '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 200 50"/>'

function shown(markdown: string, given: Partial<ViewEmbeds> = {}) {
  const embeds: ViewEmbeds = {
    view: (id) => [drawing, board].find((view) => view.id === id),
    bytesAt: async () => ({ mediaType: 'application/octet-stream', bytes: new TextEncoder().encode(SVG) }),
    openElement: vi.fn<(id: string) => void>(),
    openView: vi.fn<(id: string) => void>(),
    nameOf: (id) => `Element ${id}`,
    ...given,
  }
  const { container } = render(
    <ViewEmbedsProvider value={embeds}>
      <MarkdownView markdown={markdown} />
    </ViewEmbedsProvider>,
  )
  return { container, embeds }
}

test('a drawing is shown as its last save left it, with a press over each shape that stands for an element', async () => {
  const { embeds } = shown('![](view:drawn)')
  const press = await screen.findByRole('button', { name: 'Open Element billing' })
  expect([press.style.left, press.style.width]).toEqual(['75%', '25%'])
  // An SVG at an address of its own could run its scripts as the app.
  expect(screen.getByRole('img', { name: 'Sketch' }).getAttribute('src')).toMatch(/^data:image\/svg/)

  await userEvent.click(press)
  await userEvent.click(screen.getByRole('button', { name: 'Open Sketch' }))
  expect(vi.mocked(embeds.openElement).mock.calls).toEqual([['billing']])
  expect(vi.mocked(embeds.openView!).mock.calls).toEqual([['drawn']])
})

test.each<{ markdown: string; given?: Partial<ViewEmbeds>; says: string }>([
  { markdown: '![Old](view:gone)', says: 'Old — This view is not here.' },
  { markdown: '![](view:a/b)', says: 'This view is not here.' },
  { markdown: '![](view:board)', says: 'This view cannot be shown here.' },
  { markdown: '![](view:board)', given: { live: () => 'The board' }, says: 'The boardTodayOpen Today' },
  {
    markdown: '![Plan](view:drawn)',
    given: { bytesAt: async () => undefined },
    says: 'Nothing has been drawn yet.PlanOpen Sketch',
  },
  {
    markdown: '![](view:drawn)',
    given: { bytesAt: () => Promise.reject(new Error('offline')) },
    says: 'Nothing has been drawn yet.SketchOpen Sketch',
  },
])('$markdown says “$says”', async ({ markdown, given, says }) => {
  const { container } = shown(markdown, given)
  await vi.waitFor(() => expect(container.textContent).toBe(says))
})

test('a text in a place that draws no views does not say that the view is gone', () => {
  const { container } = render(<MarkdownView markdown="![](view:board)" />)
  expect(container.textContent).toBe('This view cannot be shown here.')
})

test('an area that reaches beyond the picture is cut, and one outside is none', () => {
  const frame = { x: 100, y: 0, width: 200, height: 100 }
  expect(areaOnPicture({ x: 50, y: 50, width: 100, height: 100 }, frame)).toEqual({
    x: 0,
    y: 0.5,
    width: 0.25,
    height: 0.5,
  })
  expect(areaOnPicture({ x: 0, y: 0, width: 100, height: 100 }, frame)).toBeUndefined()
})
