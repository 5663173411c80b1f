/*
 * Merges two versions of a drawing that grew from a common one, then checks the shapes, the page
 * name, the agreement and the picture that come out. The helpers build the XML from the inside
 * out, and `began` is what both sides started from.
 */
import { expect, test } from 'vitest'

import { drawnShapes } from './drawingLinks.ts'
import { mergedDrawing } from './mergedDrawing.ts'

const shape = (id: string, label = id, parent = '1') =>
  `<mxCell id="${id}" value="${label}" parent="${parent}" vertex="1"><mxGeometry width="9" as="geometry"/></mxCell>`
/**
 * `dx` follows the number of shapes, so versions differ in it as they would after scrolling;
 * `aboutPage` strips it, or it would pass for a change to the page itself.
 */
const model = (...shapes: string[]) =>
  `<mxGraphModel dx="${shapes.length}"><root><mxCell id="0"/><mxCell id="1" parent="0"/>${shapes.join('\n')}</root></mxGraphModel>`
const file = (name: string, ...shapes: string[]) =>
  `<mxfile vars="{}">\n<diagram id="p" name="${name}">${model(...shapes)}</diagram>\n</mxfile>`
const drawing = (xml: string, picture: string) => ({ xml, picture, links: [] })

const began = file('Page', shape('a'), shape('b'))

// A picture survives where the shapes of its side equal the merged ones. In the third case these
// are the shapes of `theirs`, so its picture stays although the page name comes from `mine`. In
// the last case the merge drops `a` while the new shape still names it as parent, so the page of
// `mine` stands as it was and the two sides do not agree.
test.each([
  {
    what: 'what both drew stands side by side, and no picture shows it yet',
    mine: file('Page', shape('a'), shape('b'), shape('mine')),
    theirs: file('Page', shape('a'), shape('b', 'B'), shape('theirs')),
    drawn: ['a', 'B', 'mine', 'theirs'],
    agree: true,
  },
  {
    what: 'a shape that one took out is gone, and the picture of who has it all is kept',
    mine: file('Page', shape('b')),
    theirs: file('Page', shape('a'), shape('b')),
    drawn: ['b'],
    agree: true,
    picture: 'mine',
  },
  {
    what: 'a page that one only named anew has that name, and the picture of who drew on it',
    mine: file('Orders', shape('a'), shape('b')),
    theirs: file('Page', shape('a'), shape('b'), shape('theirs')),
    drawn: ['a', 'b', 'theirs'],
    agree: true,
    picture: 'theirs',
    named: 'Orders',
  },
  {
    what: 'an agent writes no page around its shapes',
    mine: file('Page', shape('a'), shape('b'), shape('mine')),
    theirs: model(shape('a'), shape('b'), shape('theirs')),
    drawn: ['a', 'b', 'mine', 'theirs'],
    agree: true,
  },
  {
    what: 'two names for one shape are disputed, and all else is there',
    mine: file('Page', shape('a', 'Mine'), shape('b')),
    theirs: file('Page', shape('a', 'Theirs'), shape('b'), shape('theirs')),
    drawn: ['Mine', 'b', 'theirs'],
    agree: false,
  },
  {
    what: 'nothing is put into a group that is gone',
    mine: file('Page', shape('a'), shape('b'), shape('mine', 'mine', 'a')),
    theirs: file('Page', shape('b')),
    drawn: ['a', 'b', 'mine'],
    agree: false,
    picture: 'mine',
  },
])('$what', ({ mine, theirs, drawn, agree, picture, named = 'Page' }) => {
  const merged = mergedDrawing({
    before: drawing(began, 'began'),
    mine: drawing(mine, 'mine'),
    theirs: drawing(theirs, 'theirs'),
  })
  expect(drawnShapes(merged.value.xml).map(({ label }) => label)).toEqual(drawn)
  expect([merged.agree, merged.value.picture]).toEqual([agree, picture])
  expect(merged.value.xml).toContain(`name="${named}"`)
})

// Since `mine` left the head of the page as it was, the name `Orders` holds, and page `q`, unknown
// to the other versions, is added. The text before the first page, with `vars`, is taken from the
// file of `mine`.
test('a page that somebody added or named anew comes along', () => {
  const theirs = file('Orders', shape('a')).replace(
    '</diagram>',
    '</diagram><diagram id="q" name="More"></diagram>',
  )
  const { value, agree } = mergedDrawing({
    before: drawing(began, ''),
    mine: drawing(file('Page', shape('a'), shape('b'), shape('mine')), ''),
    theirs: drawing(theirs, ''),
  })
  expect(agree).toBe(true)
  for (const part of ['vars="{}"', 'name="Orders"', 'name="More"', 'id="mine"']) {
    expect(value.xml).toContain(part)
  }
})
