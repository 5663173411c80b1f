/*
 * Checks how drawings are tied to elements, from the links read out of the XML to the names
 * written back into it. Short XML strings go in and exact results are expected, so quoting and
 * escaping count as well. The last tests settle which text a save keeps and which view boxes of an
 * SVG are accepted.
 */
import { expect, test } from 'vitest'

import { drawnShapes } from './drawingLinks.ts'
import { EMPTY_DRAWING_XML, newerDrawing, savedDrawing, savedXml } from './savedDrawing.ts'
import { svgFrame } from './svgFrame.ts'
import { withElementNames } from './withElementNames.ts'

const shape = (id: string, more: string, parent = '1') =>
  `<mxCell id="${id}" ${more} vertex="1" parent="${parent}"><mxGeometry x="10" y="20" width="30" height="40"/></mxCell>`

// Layer 1 is hidden and `away` lies in it, so its link is kept but it is not among the drawn
// shapes. The empty parent of `group` counts as none, which keeps it visible, and `crm` lands at
// 10 + 10 and 20 + 20.
test('a saved drawing knows which shapes stand for elements, and a reader those that are drawn', () => {
  const xml = `<root><mxCell id="1" visible="0"/>${shape('group', 'value="Team"', '')}
    ${shape('crm', 'link="element:e1" value="CRM"', 'group')}${shape('away', 'bkElement="e2"')}</root>`
  const area = { width: 30, height: 40 }
  expect(savedDrawing(xml, 'sha256:a').links).toEqual([
    { shapeId: 'crm', elementId: 'e1', area: { x: 20, y: 40, ...area } },
    { shapeId: 'away', elementId: 'e2', area: { x: 10, y: 20, ...area } },
  ])
  expect(drawnShapes(xml)).toEqual([
    { shapeId: 'group', label: 'Team' },
    { shapeId: 'crm', label: 'CRM', elementId: 'e1' },
  ])
})

/**
 * In a replacement string `$&` would insert the matched text, so it has to arrive literally. The
 * empty name must leave the label `a` of its shape alone.
 */
const NAMES = [
  { id: 'e1', name: 'R&D "x" > $&' },
  { id: 'e2', name: '' },
]
const inner = (style: string) => `<mxCell ${style} vertex="1"/>`

// Under `html=1` the ampersand is escaped twice, once for the markup and once for the attribute.
// The third case has that style on its neighbour, which must not count.
test.each([
  [
    'a plain label',
    `<mxCell id="2" tip=" value='old' >" value='old' link="element:e1"/>`,
    `<mxCell id="2" tip=" value='old' >" value="R&amp;D &quot;x&quot; &gt; $&amp;" link="element:e1"/>`,
  ],
  [
    'markup, as the cell within says',
    `<object label="&lt;b&gt;old" bkElement="e1">${inner('style="a;html=1"')}</object>`,
    `<object label="R&amp;amp;D &quot;x&quot; &amp;gt; $&amp;amp;" bkElement="e1">${inner('style="a;html=1"')}</object>`,
  ],
  [
    'no label, before a shape with markup',
    `<object link="element:e1" >${inner('')}</object><object>${inner('style="html=1"')}</object>`,
    `<object link="element:e1" label="R&amp;D &quot;x&quot; &gt; $&amp;" >${inner('')}</object><object>${inner('style="html=1"')}</object>`,
  ],
])('a shape with %s gets the name of its element, which then stays', (_, xml, named) => {
  // The shapes stand on the second page, so naming has to reach beyond the first, where `cellsIn`
  // stops.
  const text = (shapes: string) =>
    `<diagram/>\n<diagram>${shapes}<mxCell value="a" link="element:e2"/></diagram>`
  expect(withElementNames(text(xml), NAMES)).toBe(text(named))
  expect(withElementNames(text(named), NAMES)).toBe(text(named))
})

test('a save keeps the text that can be read, and only another text is newer', () => {
  const packed = '<mxfile><diagram>7V1tc5s4</diagram></mxfile>'
  expect(savedXml('<a/>', '<b/>')).toBe('<b/>')
  expect(savedXml('<a/>', packed)).toBe('<a/>')
  expect(savedXml('', undefined)).toBeUndefined()
  // An empty text and the empty drawing count as the same, so nothing is newer.
  expect(newerDrawing('', EMPTY_DRAWING_XML)).toBeUndefined()
  expect(newerDrawing(undefined, '<a/>')).toBe(EMPTY_DRAWING_XML)
})

test.each([
  [
    `<?xml version="1.0"?><!-- <svg> --><SVG a=">" viewbox=' 0, 0 300,200 '/>`,
    { x: 0, y: 0, width: 300, height: 200 },
  ],
  ['<svg viewBox="0 0 300"/>', undefined],
  ['<svg viewBox="0 0 300 0"/>', undefined],
  ['<svg/>', undefined],
])('%s shows a part of its plane', (svg, frame) => {
  expect(svgFrame(svg)).toEqual(frame)
})
