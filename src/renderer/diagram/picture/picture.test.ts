/*
 * Checks the parts of a picture that can be reckoned without a canvas: its size, title, legend,
 * file name and the fitting of text. The tests of titles and legends share one small model and a
 * context that takes overrides. Those of legends run from titleBlockFor through to legendRows, so
 * a change in either can break them. The expected numbers follow from the constants of the code,
 * such as padding and swatches per row, and move with them.
 */
import { expect, test } from 'vitest'

import { shellTheme } from '#renderer/kit/theme/shellTheme.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'

import { element, flow, landscape } from '../../../../test/drivers/openBoard.ts'
import { cellWidths, fitText } from './drawTitleBlock.ts'
import { exportBitmapSize, exportPixelRatio } from './exportSize.ts'
import { legendRows } from './legend.ts'
import { exportFooterHeight, pngFilename, titleBlockFor, type TitleBlockContext } from './titleBlock.ts'

// The ratio is settled differently in each case. The first aims at the long edge: 6000 / 1296 is
// 4.62, rounded down. The second is held by the surface limit, the third raised to the least ratio
// and the fourth lowered to the greatest. The foot counts before scaling: (2000 + 96 + 104) × 2 is
// 4400.
test.each([
  { board: [1200, 800], footer: 0, pixels: '5987 × 4139', ratio: 4.62, megapixels: 25 },
  { board: [10_000, 6000], footer: 60, pixels: '16355 × 9972', ratio: 1.62, megapixels: 163 },
  { board: [3000, 2000], footer: 104, pixels: '6192 × 4400', ratio: 2, megapixels: 27 },
  { board: [100, 50], footer: 0, pixels: '1568 × 1168', ratio: 8, megapixels: 2 },
])('a board of $board with a foot of $footer is $pixels', ({ board, footer, pixels, ...rest }) => {
  const { width, height, pixelRatio, megapixels } = exportBitmapSize(
    { width: board[0]!, height: board[1]! },
    footer,
  )
  // What is left in rest is the ratio and the megapixels, so these are compared too.
  expect({ pixels: `${width} × ${height}`, ratio: pixelRatio, megapixels }).toEqual({ pixels, ...rest })
})

test('a picture is as large as it is asked for, but no larger than a browser can draw', () => {
  // The asked ratio stands although it is below 2, for that bound holds only for the ratio chosen
  // for print.
  expect(exportPixelRatio(2426, 1260, 1.14)).toBe(1.14)
  // This is the second board of the table above with its padding and foot, so it meets the same
  // limit of 1.62.
  expect(exportPixelRatio(10_096, 6156, 10)).toBe(1.62)
})

/**
 * The board shows the inside of shop, which is also an element of the model below.
 */
const inside = landscape('Inside', { kind: 'container', applicationElementId: 'shop' })
/**
 * Has two components, one of them a store, a person and a second application, to bring several
 * shapes into the key. One relation has a label and a protocol, the others neither.
 */
const model: StoredModel = {
  name: 'Sales',
  elements: [
    element('shop', 'application'),
    element('web', 'component'),
    element('orders', 'component', { shapeVariant: 'store' }),
    element('buyer', 'actor'),
    element('bank', 'application'),
  ],
  relations: [
    flow('one', 'web', 'orders', { label: 'writes', protocol: 'SQL' }),
    flow('two', 'buyer', 'web'),
    flow('three', 'bank', 'shop'),
  ],
  diagrams: [],
}
/**
 * Without overrides it is a light landscape with no day of its own, no colouring and no lifecycle.
 */
const context = (more: Partial<TitleBlockContext> = {}): TitleBlockContext => ({
  model,
  diagram: landscape('Today'),
  theme: shellTheme('light'),
  showLifecycle: false,
  // Answers the key followed by its values, so expectations name keys and do not depend on any
  // wording.
  t: (key, values) => [key, ...Object.values(values ?? {})].join(' '),
  language: 'en',
  ...more,
})
const ALL = { titleBlock: true, legend: true, lineList: true }

test.each([
  { view: { name: 'Today' }, more: {}, title: 'Sales — Today' },
  { view: { name: ' sales' }, more: {}, title: ' sales' },
  {
    view: { name: 'Today' },
    more: { lookingAt: '2027-01-01' },
    title: 'Sales — Today · export.asOf 2027-01-01',
  },
])('the title of a picture says $title', ({ view, more, title }) => {
  // The second case has the model's name but for case and a space, so the model is not named
  // twice; the title keeps that space.
  expect(titleBlockFor(ALL, context({ diagram: landscape('v', view), ...more }))?.title).toBe(title)
})

test('a board says its own client and author, and else what holds for all', () => {
  const client = 'Vennmark'
  // The client for all comes from the context, but the author for all from the model.
  const model = { ...context({}).model, defaultAuthor: 'Ada' }
  const own = landscape('v', { client: 'Oostdam', author: 'Jonas' })
  expect(titleBlockFor(ALL, context({ client, model }))).toMatchObject({ client, author: 'Ada' })
  expect(titleBlockFor(ALL, context({ client, model, diagram: own }))).toMatchObject({
    client: 'Oostdam',
    author: 'Jonas',
  })
  // With the title block off there is no block at all, though legend and line list are still asked
  // for.
  expect(titleBlockFor({ ...ALL, titleBlock: false }, context({ client }))).toBeUndefined()
})

test('the legend of an inside explains what is drawn there, and lists its lines', () => {
  const members = ['shop', 'web', 'orders', 'buyer', 'bank'].map((id) => ({ id }))
  const block = titleBlockFor(ALL, context({ diagram: { ...inside, members } }))!
  const rows = legendRows(block.legend)
  // Seven kinds of shape take three rows, and the three relations a row each, with text in place
  // of swatches.
  expect(rows.map(({ label, swatches = [] }) => `${label}: ${swatches.length}`)).toEqual([
    'export.key: 3',
    ': 3',
    ': 1',
    'export.lines: 0',
    ': 0',
    ': 0',
  ])
  // The first line of the list comes right after the three rows of the key.
  expect(rows[3]?.text).toBe('1  web → orders: writes [SQL]')
  // Six rows of 22 add 132, which makes a foot of 216.
  expect(exportFooterHeight(block)).toBe(84 + 6 * 22)
})

test('the legend of a coloured board explains the number of every colour', () => {
  // One more than fits in a row, so the last has to go on to a second row without a label. Slots
  // count from 0, the numbers shown from 1.
  const bands = Array.from({ length: 6 }, (_, slot) => ({
    key: `value:${slot}`,
    name: `Team ${slot}`,
    slot,
    memberIds: ['shop'],
  }))
  // Aspects are off here and lifecycle is off in the context, which leaves the rows of colours
  // alone.
  const diagram = landscape('Today', { showAspects: false })
  const block = titleBlockFor(ALL, context({ diagram, colourBy: 'owner', bands }))!
  expect(
    legendRows(block.legend).map(({ label, swatches = [] }) => [
      label,
      ...swatches.map((each) => `${each.sample.index} ${each.label}`),
    ]),
  ).toEqual([
    ['overlay.owner', '1 Team 0', '2 Team 1', '3 Team 2', '4 Team 3', '5 Team 4'],
    ['', '6 Team 5'],
  ])
})

test('the legend of a landscape explains the marks that its cards show on the day, and no others', () => {
  // One element has a status, one is planned, and one retires on the very day that the board
  // shows.
  const elements = [
    element('shop', 'application', { aspects: { security: { status: 'partial' } } }),
    element('next', 'application', { lifecycle: 'planned' }),
    element('old', 'application', { lifecycleDates: { retired: '2027-01-01' } }),
  ]
  const diagram = landscape('Later', {
    asOf: '2027-01-01',
    members: elements.map(({ id }) => ({ id })),
    aspectConfig: [{ key: 'security', label: 'Security' }],
  })
  const block = titleBlockFor(ALL, context({ model: { ...model, elements }, diagram, showLifecycle: true }))!
  // The two elements without a status account for the unset swatch. The retired one adds no phase,
  // so planned stands alone.
  expect(legendRows(block.legend).map(({ swatches = [] }) => swatches.map((each) => each.label))).toEqual([
    ['aspect.partial', 'overlay.unset'],
    ['lifecycle.planned'],
  ])
})

// A run of other characters, the ä among them, becomes one hyphen. Names with nothing usable in
// them fall back to fixed words.
test.each([
  { client: 'Acme & Co', board: 'Läufer board', file: 'acme-co-l-ufer-board.png' },
  { client: '…', board: '?!', file: 'design-diagram.png' },
])('the picture of $board for $client is filed as $file', ({ client, board, file }) => {
  expect(pngFilename(client, board)).toBe(file)
})

test('a text that does not fit is cut, to one letter at least', () => {
  // A letter counts as 1 here, and so does the ellipsis: room for 4 leaves three letters. Room for
  // exactly 7 cuts nothing.
  const fitted = [7, 4, 0].map((room) => fitText('Billing', room, (words) => words.length))
  expect(fitted).toEqual(['Billing', 'Bil…', 'B…'])
})

test.each([
  { room: 'to spare', width: 1000, cells: [332, 200] },
  { room: 'for the title only', width: 700, cells: [200, 200] },
])('a long client with room $room has $cells', ({ width, cells }) => {
  // Cells of 332 and 200 and a title of 282 with padding need 814, which 1000 can hold and 700
  // cannot.
  expect(cellWidths([300, 80], 250, width)).toEqual(cells)
})
