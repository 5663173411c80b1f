import { expect, test } from 'vitest'

import { canBeDrawnOn } from './isDrawing.ts'

test.each([
  ['', true],
  ['<mxGraphModel><root/></mxGraphModel>', true],
  ['<?xml version="1.0"?>\n<mxfile><diagram name="\u000bOne">7VhL</diagram></mxfile>', true],
  ['<mxlibrary>[]</mxlibrary>', false],
  ['<mxfile>\n<<<<<<< HEAD\n<diagram/></mxfile>', false],
])('one can draw on %j: %s', (xml, answer) => {
  expect(canBeDrawnOn(xml)).toBe(answer)
})
