/*
 * Checks which stored texts can be drawn on, with pages packed or plain.
 */
import { deflateRawSync } from 'node:zlib'

import { expect, test } from 'vitest'

import { canBeDrawnOn } from './isDrawing.ts'
import { EMPTY_DRAWING_XML } from './savedDrawing.ts'

/**
 * Packs in the reverse order of `unpacked`: percent-encoding, raw deflate, then base64.
 */
const PACKED = deflateRawSync(encodeURIComponent(EMPTY_DRAWING_XML)).toString('base64')

// The control character is illegal in XML and passes because it is blanked first. The cut page
// fails the file although the page before it is whole.
test.each([
  ['', true],
  ['<mxGraphModel><root/></mxGraphModel>', true],
  [`<?xml version="1.0"?>\n<mxfile><diagram name="\u000bOne">\n${PACKED}</diagram></mxfile>`, true],
  [`<mxfile><diagram/><diagram>${PACKED.slice(0, -16)}</diagram></mxfile>`, false],
  [`<mxfile><diagram>${PACKED.replaceAll('a', 'b')}</diagram></mxfile>`, false],
  ['<mxlibrary>[]</mxlibrary>', false],
  ['<mxfile>\n<<<<<<< HEAD\n<diagram/></mxfile>', false],
])('one can draw on %j: %s', (xml, answer) => {
  expect(canBeDrawnOn(xml)).toBe(answer)
})
