/*
 * Reads one sample drawing through the parser, the cells, the bounds and the prose, so that their
 * answers can be compared on the same shapes. Smaller texts then cover circular parents, packed
 * pages, broken markup and very deep nesting. The sample is parsed once, and several tests share
 * its cells and their index.
 */
import { expect, test } from 'vitest'

import { absoluteArea, drawingBounds, hiddenCells, pictureFrame } from './drawingBounds.ts'
import { drawingProse, isCompressedDrawing, pageCount } from './drawingProse.ts'
import { cellsById, cellsIn, elementOf } from './readDrawing.ts'
import { parseElements } from './readXml.ts'

const geometry = (x: number, y: number) =>
  `<mxGeometry x="${x}" y="${y}" width="30" height="40" as="geometry"/>`

/**
 * The commented-out cell and the one on the second page must not be read. The cell inside `crm`
 * has no id and merges into its wrapper, whereas `inner` has its own and stays a separate cell
 * beside `outer`.
 */
const DRAWING = `<?xml version="1.0"?><!-- <mxCell id="9"/> -->
<mxfile><diagram name="One"><mxGraphModel><root>
  <mxCell id="0"/><mxCell id="1" parent="0"/><mxCell id="away" parent="0" visible="0"/>
  <mxCell id="group" value="Sales &amp; care&#xa;team" vertex="1" parent="1">${geometry(100, 50)}</mxCell>
  <UserObject id="crm" label="CRM &gt; all" link="element:e1">
    <mxCell style="rounded=1; html=0" vertex="1" parent="group">${geometry(10, 20)}</mxCell>
  </UserObject>
  <object id="outer" bkElement='e2'><mxCell id="inner" vertex="1" parent="away">${geometry(-900, 0)}</mxCell></object>
  <mxCell id="line" edge="1" parent="group"><mxGeometry relative="1"><Array as="points">
    <mxPoint x="200" y="-10"/></Array></mxGeometry></mxCell>
</root></mxGraphModel></diagram><diagram><mxCell id="second"/></diagram></mxfile>`

const cells = cellsIn(DRAWING)
const byId = cellsById(cells)

test('the cells of the first page are read, a wrapped one under the id of its wrapper', () => {
  expect(cells.map(({ id }) => id)).toEqual(['0', '1', 'away', 'group', 'crm', 'outer', 'inner', 'line'])
  expect(cells.flatMap((cell) => elementOf(cell) ?? [])).toEqual(['e1', 'e2'])
})

test('a cell lies where its groups put it, and counts only while nothing hides it', () => {
  expect(absoluteArea(byId.get('crm')!, byId)).toEqual({ x: 110, y: 70, width: 30, height: 40 })
  expect(hiddenCells(cells, byId)).toEqual(new Set(['away', 'inner']))
  // The line's point, moved by its group, lies at 300, 40, and `crm` reaches down to 70 + 40 =
  // 110. That gives a width of 300 - 100 and a height of 110 - 40; `inner` at -900 is hidden and
  // does not stretch the box.
  expect(drawingBounds(DRAWING)).toEqual({ x: 100, y: 40, width: 200, height: 70 })
})

test('parents that go round in a circle are taken once', () => {
  const loop = `<mxCell id="a" parent="b" vertex="1">${geometry(1, 0)}</mxCell><mxCell id="b" parent="a">${geometry(2, 0)}</mxCell>`
  // The offset of `a` is 1 + 2, with `b` added once; `b` itself is no vertex and adds no area.
  expect(drawingBounds(loop)).toEqual({ x: 3, y: 0, width: 30, height: 40 })
})

test('a picture shows the drawing from its corner, at its own size', () => {
  const size = { width: 7, height: 8 }
  expect(pictureFrame(DRAWING, size)).toEqual({ x: 100, y: 40, ...size })
  // With no shapes there is no corner to start from, so the frame falls back to 0, 0.
  expect(pictureFrame('', size)).toEqual({ x: 0, y: 0, ...size })
  expect(pictureFrame(DRAWING)).toEqual(drawingBounds(DRAWING))
  expect(pictureFrame('')).toBeUndefined()
})

test('the words of a drawing are its labels', () => {
  expect(drawingProse(DRAWING)).toBe('Sales & care\nteam\nCRM > all')
})

// The quoted `>` in the page id must not end the tag early, and a first page that is empty does
// not count as packed.
test.each([
  { xml: DRAWING, pages: 2, compressed: false },
  { xml: '<mxGraphModel/>', pages: 1, compressed: false },
  { xml: '<mxfile><diagram id="a>b">7V1tc5s4</diagram></mxfile>', pages: 1, compressed: true },
  { xml: '<diagram/><DIAGRAM> </DIAGRAM>', pages: 2, compressed: false },
])(
  'a drawing tells its pages and whether they are packed: $pages, $compressed',
  ({ xml, pages, compressed }) => {
    expect(pageCount(xml)).toBe(pages)
    expect(isCompressedDrawing(xml)).toBe(compressed)
  },
)

// In the third case `c` is missing from the top level because it is a child of `a`, whose closing
// tag may hold a blank.
test.each([
  ['text that is no markup', 'a < b, "c > d', []],
  ['a tag cut short', '<a><b x="1', ['a']],
  ['a stray closing tag', '</b><a></b><c/></a ><d/>', ['a', 'd']],
  ['a ">" in a value', '<a x="1>2"/><b/>', ['a', 'b']],
])('%s is read as far as it goes', (_, xml, tags) => {
  expect(parseElements(xml).map(({ tag }) => tag)).toEqual(tags)
})

// Walking the tree by recursion could overflow the call stack here; the unclosed tags must not
// lose the cell either.
test('a drawing may be nested deeper than calls can go', () => {
  expect(cellsIn(`${'<a>'.repeat(20_000)}<mxCell id="1"/>`)).toHaveLength(1)
})
