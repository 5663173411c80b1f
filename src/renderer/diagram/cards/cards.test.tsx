/*
 * Draws the board's cards on a real React Flow canvas with the shared nodeTypes and checks what
 * reaches the DOM: words, labels, rail colours, and the handles to resize and connect. One helper
 * fills in a whole node around the few properties that a case cares about, another renders such
 * nodes. Tests that need a context or a click handler render the canvas themselves, and the table
 * of corner radii calls shapeRadiusFor without drawing.
 */
import { render, screen, within } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { ReactFlow } from '@xyflow/react'
import { expect, test, vi } from 'vitest'

import type { Element } from '#renderer/model/kinds/element.ts'

import { NodeResizeContext } from '../canvas/nodeResizeContext.ts'
import type { BoardNode, BoardNodeType, CardData } from '../items/boardItems.ts'
import { ContainerBoardContext } from './containerBoardContext.ts'
import { nodeTypes } from './nodeTypes.ts'
import { shapeRadiusFor } from './tileShape.ts'

/**
 * An element's aspects are filed under this key, so a case that wants a status to show must give
 * it as security.
 */
const ASPECTS = [{ key: 'security', label: 'Security', code: 'Se' }]

/**
 * What a case passes is spread last and so beats the defaults, in the element as in the data
 * around it. The phase follows the given lifecycle: { lifecycle: 'retired' } alone also gives
 * phase retired, unless data names another phase.
 */
function node(type: BoardNodeType, element: Partial<Element>, data: Partial<CardData> = {}): BoardNode {
  // React Flow keeps a node hidden until it knows its dimensions, and queries by role skip what is
  // hidden, so each node brings its size along.
  const size = { width: 200, height: 130 }
  return {
    id: element.name ?? 'CRM',
    type,
    position: { x: 0, y: 0 },
    ...size,
    measured: size,
    data: {
      element: { id: 'crm', kind: 'application', name: 'CRM', lifecycle: 'live', ...element },
      placement: { id: 'crm', x: 0, y: 0 },
      readOnly: false,
      aspectConfig: ASPECTS,
      hasContainerDiagram: false,
      resizeLimits: { min: size, max: size },
      showLifecycle: true,
      phase: element.lifecycle ?? 'live',
      ...data,
    },
  }
}

/**
 * Each call renders a board of its own and returns its container. A test that draws two must query
 * within these, since screen would find the cards of both.
 */
function draw(...nodes: BoardNode[]) {
  const { container } = render(<ReactFlow nodes={nodes} edges={[]} nodeTypes={nodeTypes} />)
  return container
}

// The column described is the same person with a description, which takes the ordinary corners: 2,
// or 4 when rounded. Sharp is decided before the pill, so a person with a name alone gets 0 there
// and not 999. No variant counts as subtle.
test.each([
  { variant: undefined, pill: 999, described: 2, other: 2 },
  { variant: 'subtle', pill: 999, described: 2, other: 2 },
  { variant: 'rounded', pill: 999, described: 4, other: 4 },
  { variant: 'sharp', pill: 0, described: 0, other: 0 },
] as const)('a person with a name alone is a pill, unless its corners are sharp ($variant)', (row) => {
  expect([
    shapeRadiusFor('actor', row.variant, false),
    shapeRadiusFor('actor', row.variant, true),
    shapeRadiusFor('application', row.variant, false),
  ]).toEqual([row.pill, row.described, row.other])
})

// A note takes the place of the word Outside, and the vendor follows whichever of them stands. The
// separator appears only between two parts, so a missing vendor leaves no dot behind.
test.each([
  { card: 'an outside system', given: {}, about: 'Outside' },
  { card: 'one with a vendor', given: { vendor: 'Cadastre' }, about: 'Outside · Cadastre' },
  { card: 'one of another scope', given: {}, note: { from: 'From Sales' }, about: 'From Sales' },
  {
    card: 'one of another scope with a vendor',
    given: { vendor: 'Cadastre' },
    note: { from: 'From Sales' },
    about: 'From Sales · Cadastre',
  },
])('$card says “$about”', ({ given, note, about }) => {
  // Rows without a note pass undefined here, which makes the helper fall back to its empty data.
  const container = draw(node('externalSystem', given, note && { note }))
  expect(container.querySelector('.kit-card__about')?.textContent).toBe(about)
})

// A technology of blanks counts as none, so the first row expects no colon and no empty space
// after the word.
test.each([
  { what: 'a container', type: 'component', element: { technology: '  ' }, data: {}, words: '[Container]' },
  {
    what: 'a container with a technology',
    type: 'component',
    element: { technology: 'SQL' },
    data: {},
    words: '[Container: SQL]',
  },
  {
    what: 'a person around an application',
    type: 'actor',
    element: { kind: 'actor' },
    data: { c4Context: true },
    words: '[Person]',
  },
] as const)('$what is called $words', ({ type, element, data, words }) => {
  draw(node(type, element, data))
  expect(screen.getByText(words)).toBeTruthy()
})

// One card carries everything at once, so that the order of the marks is checked along with their
// words. The bottom line runs aspects, phase, containers; the corner runs number, warning,
// documentation, as cornerMarks pushes them.
test('an application shows its aspects, its phase and its containers, and in its corner what to look at', () => {
  const container = draw(
    node(
      'application',
      {
        lifecycle: 'planned',
        description: 'One.\n\nTwo.',
        accentColor: 'url(https://elsewhere.example)',
        aspects: { security: { status: 'atRisk', note: 'no spare', derived: true } },
      },
      {
        hasContainerDiagram: true,
        containerCount: 1,
        note: { from: 'From Sales', warning: 'It is gone there.' },
        overlay: { tint: '#eeeeee', ink: '#123456', on: '#ffffff', index: 3 },
      },
    ),
  )
  const card = container.querySelector<HTMLElement>('.kit-card')!
  const marks = within(container.querySelector<HTMLElement>('.kit-card__marks')!)
  expect(marks.getAllByRole('img').map((mark) => mark.getAttribute('aria-label'))).toEqual([
    'Security: At risk — no spare (worked out from where it runs)',
    'Lifecycle: Planned',
  ])
  // A count of 1 takes the singular phrase of containersWord.
  expect(marks.getByText('1 container ›')).toBeTruthy()
  expect(card.style.getPropertyValue('--bk-corner')).toBe('3')
  // The rail has the ink of the band, and nothing of the stored accent, which is no hex colour.
  expect(card.style.getPropertyValue('--kit-card-rail')).toBe('#123456')
  const corner = container.querySelector('.bk-tile__corner')!
  expect([...corner.children].map((mark) => mark.getAttribute('aria-label'))).toEqual([
    'Number 3 in the key',
    'It is gone there.',
    'Has documentation',
  ])
})

test('an application among the systems outside has the colour of its band too', () => {
  const overlay = { tint: '#eeeeee', ink: '#123456', on: '#ffffff', index: 3 }
  const card = draw(node('externalSystem', { kind: 'application' }, { overlay })).querySelector('.kit-card')!
  expect((card as HTMLElement).style.getPropertyValue('--kit-card-rail')).toBe('#123456')
})

// A stored accent goes into a style property, so resolveAccent lets through hex colours alone. For
// the url the property is never set, and reading it gives an empty string.
test('a colour that somebody stored is drawn only when it is one', () => {
  const rail = (accentColor: string) =>
    draw(node('actor', { accentColor }))
      .querySelector<HTMLElement>('.kit-card')!
      .style.getPropertyValue('--kit-card-rail')
  expect([rail('#a35f55'), rail('url(https://elsewhere.example)')]).toEqual(['#a35f55', ''])
})

test.each([
  { type: 'application', marked: '.kit-card[data-dimmed]' },
  { type: 'applicationBoundary', marked: '.bk-shell[data-retired]' },
] as const)('a retired $type steps back only while phases are shown', ({ type, marked }) => {
  const shown = draw(node(type, { lifecycle: 'retired' }))
  const hidden = draw(node(type, { lifecycle: 'retired' }, { showLifecycle: false }))
  // Both the look of the card and the word Retired have to go when phases are hidden; the
  // lifecycle of the element is the same on both boards.
  expect([shown, hidden].map((board) => board.querySelectorAll(marked).length)).toEqual([1, 0])
  expect([shown, hidden].map((board) => within(board).queryAllByText('Retired').length)).toEqual([1, 0])
})

// The card is selected in all three rows, so the handles depend only on the single selection and
// on readOnly.
test.each([
  { board: 'an editor with one card selected', readOnly: false, single: true, handles: 8 },
  { board: 'an editor with more selected', readOnly: false, single: false, handles: 0 },
  { board: 'a board that is only read', readOnly: true, single: true, handles: 0 },
])('$board shows $handles handles to resize', ({ readOnly, single, handles }) => {
  const { container } = render(
    <NodeResizeContext value={{ singleSelection: single, commitResize: () => {} }}>
      <ReactFlow
        nodes={[{ ...node('application', {}, { readOnly }), selected: true }]}
        edges={[]}
        nodeTypes={nodeTypes}
      />
    </NodeResizeContext>,
  )
  expect(container.querySelectorAll('.react-flow__resize-control')).toHaveLength(handles)
  // NodeHandles puts a target and a source on each side, which makes 8 for four sides. They follow
  // readOnly alone: with more cards selected the handles to resize go, but these stay.
  expect(container.querySelectorAll('.connectionindicator')).toHaveLength(readOnly ? 0 : 8)
})

test('an application without containers offers the first, and a press on that does not select it', async () => {
  const onAddContainer = vi.fn<() => void>()
  const onNodeClick = vi.fn<() => void>()
  render(
    <ContainerBoardContext value={{ onAddContainer }}>
      <ReactFlow
        nodes={[node('applicationBoundary', {}, { c4Empty: true })]}
        edges={[]}
        nodeTypes={nodeTypes}
        onNodeClick={onNodeClick}
      />
    </ContainerBoardContext>,
  )
  await userEvent.click(screen.getByRole('button', { name: 'Add a container' }))
  expect(onAddContainer).toHaveBeenCalledTimes(1)
  // The press did its work, yet must not have bubbled up to the canvas, which is what staysHere in
  // EmptyBoundary prevents.
  expect(onNodeClick).not.toHaveBeenCalled()
})
