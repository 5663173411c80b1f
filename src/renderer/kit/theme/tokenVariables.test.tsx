/*
 * Covers the ways tokens are read: as pixels, as plain colours and as style variables, and also
 * the text scale taken from the page root. The contrast test works out luminance with helpers of
 * its own, so it does not lean on the code that derives accents.
 */
import { afterEach, expect, test } from 'vitest'

import { coloursOf, px, textScale, tokenVariables } from './tokenVariables.ts'

// The attribute sits on the one root element that the cases share; left in place, it would reach
// the case that expects none.
afterEach(() => document.documentElement.removeAttribute('data-text-size'))

test.each([
  ['t-sm', 15],
  ['t-label', 13],
  ['s-2', 8],
  ['ctl-h', 30],
  ['canvas-t-near', 9.5],
] as const)('%s measures %d pixels', (token, pixels) => {
  expect(px(token)).toBe(pixels)
})

// Only a number above zero counts: 150 gives 150 / 100 = 1.5, while 0, a word or a missing
// attribute gives 1.
test.each([
  ['150', 1.5],
  ['0', 1],
  ['large', 1],
  [undefined, 1],
])('a text size of %s scales type by %d', (size, scale) => {
  if (size !== undefined) document.documentElement.dataset['textSize'] = size
  expect(textScale()).toBe(scale)
})

test('an accent of the source reaches what stands for it, in its own look only', () => {
  const shades = { dark: { accent: '#ffcc00' } }
  expect(coloursOf('dark', shades)).toMatchObject({ accent: '#ffcc00', link: '#ffcc00', ground: '#0c151d' })
  // Compares identity: without shades for the look, the shared table comes back rather than a
  // copy.
  expect(coloursOf('light', shades)).toBe(coloursOf('light'))
  expect(tokenVariables('dark', shades)).toMatchObject({
    '--accent': '#ffcc00',
    '--link': 'var(--accent)',
    '--t-xs': 'var(--t-small)',
  })
})

const GROUNDS = ['ground', 'surface', 'surface-2', 'surface-raised', 'canvas-ground', 'card-surface'] as const

test.each(['light', 'dark'] as const)('words stay readable on every ground of the %s look', (look) => {
  const colours = coloursOf(look)
  // Gathers each failing pair by name, so a failure lists them all at once instead of stopping at
  // the first.
  const faint = (['ink', 'ink-2', 'accent', 'link', 'ok', 'warn', 'bad', 'info'] as const).flatMap((ink) =>
    GROUNDS.filter((ground) => contrast(colours[ink], colours[ground]) < 4.5).map((on) => `${ink} on ${on}`),
  )
  expect(faint).toEqual([])
})

function contrast(one: string, other: string): number {
  const [dark = 0, light = 0] = [luminance(one), luminance(other)].toSorted((a, b) => a - b)
  return (light + 0.05) / (dark + 0.05)
}

function luminance(hex: string): number {
  // The channels of a six-digit colour start after the hash, at 1, 3 and 5; a short form such as
  // #abc would be misread.
  const [r = 0, g = 0, b = 0] = [1, 3, 5].map((at) => {
    const part = Number.parseInt(hex.slice(at, at + 2), 16) / 255
    return part <= 0.04045 ? part / 12.92 : ((part + 0.055) / 1.055) ** 2.4
  })
  return 0.2126 * r + 0.7152 * g + 0.0722 * b
}
