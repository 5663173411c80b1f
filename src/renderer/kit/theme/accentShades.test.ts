/*
 * Checks both sides of deriving an accent: which colours are refused and why, and that accepted
 * ones read in both looks. The refused status colours are taken from the token tables themselves,
 * so they follow a change there. The last test covers the conversions underneath, from hex text to
 * lightness, chroma and hue and back.
 */
import { expect, test } from 'vitest'

import { contrastRatio, deriveAccent, hexToOklch, oklchToHex, parseHex } from './accentShades.ts'
import { coloursOf } from './tokenVariables.ts'

test.each([
  { colour: '11aabb', answer: { ok: false, why: 'not-a-colour' } },
  { colour: '#11aabbcc', answer: { ok: false, why: 'not-a-colour' } },
  { colour: '#808080', answer: { ok: false, why: 'no-hue' } },
  { colour: coloursOf('light').warn, answer: { ok: false, why: 'status-hue', status: 'warn' } },
  { colour: coloursOf('dark').bad, answer: { ok: false, why: 'status-hue', status: 'bad' } },
])('$colour cannot be an accent: $answer.why', ({ colour, answer }) => {
  expect(deriveAccent(colour)).toEqual(answer)
})

test.each(['#ff00ff', '#800080', '#c0f', '#0aa'])(
  'the shades of %s read on every ground, in both looks',
  (colour) => {
    const derived = deriveAccent(colour)
    // Narrows the result so that its shades can be read, and puts the reason for a refusal into
    // the failure.
    if (!derived.ok) throw new Error(`refused: ${derived.why}`)
    for (const look of ['light', 'dark'] as const) {
      const table = coloursOf(look, derived.shades)
      const grounds = [table['on-accent'], table.ground, table['surface-2'], table['card-surface']]
      for (const ground of grounds) expect(contrastRatio(table.accent, ground)).toBeGreaterThanOrEqual(4.5)
    }
  },
)

test('colours are written in one way, whichever way they were read', () => {
  // Spaces are trimmed, letters lowered and each digit doubled, so 1AB becomes 11aabb.
  expect(parseHex(' #1AB ')).toEqual(parseHex('#11aabb'))
  for (const colour of ['#000000', '#ffffff', '#672e63', '#0561a7']) {
    const there = hexToOklch(colour)
    expect(there && oklchToHex(there)).toBe(colour)
  }
  // So much chroma at this lightness lies outside what hex can hold; it is lowered until the
  // channels fit, so just the form is checked.
  expect(oklchToHex({ l: 0.5, c: 0.4, h: 150 })).toMatch(/^#[0-9a-f]{6}$/)
  expect(contrastRatio('#000000', '#ffffff')).toBeCloseTo(21)
})
