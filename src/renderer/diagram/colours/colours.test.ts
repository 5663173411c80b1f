/*
 * Checks the colour arithmetic of a board with real light and dark themes: that token records are
 * shared, that mixing gives opaque colours, and that inks stay readable.
 */
import { expect, test } from 'vitest'

import { shellTheme } from '#renderer/kit/theme/shellTheme.ts'

import { getNodeTokens } from './boardTokens.ts'
import { contrast, dangerInk, flatten, inkOn, mix } from './colourMixing.ts'

const light = shellTheme('light')
const dark = shellTheme('dark')

test('a board keeps one record of colours for each theme', () => {
  // Compares identity and not content, so building an equal record anew would fail.
  expect(getNodeTokens(light)).toBe(getNodeTokens(light))
  expect(getNodeTokens(dark).mode).toBe('dark')
  expect(getNodeTokens(dark).card.logoPlate).toBe('rgba(255, 255, 255, 0.92)')
})

// Half of black over white is 127.5 a channel, rounded to 128. An eighth of black over 128 leaves
// 128 × 0.875 = 112.
test.each([
  { what: 'an opaque ink', drawn: flatten('#102030', '#ffffff'), gives: 'rgb(16, 32, 48)' },
  { what: 'an unseen ink', drawn: flatten('rgba(0, 0, 0, 0)', '#102030'), gives: 'rgb(16, 32, 48)' },
  { what: 'half an ink', drawn: flatten('rgba(0, 0, 0, 0.5)', '#fff'), gives: 'rgb(128, 128, 128)' },
  { what: 'an eighth of a tint', drawn: mix('#000000', 0.125, '#808080'), gives: 'rgb(112, 112, 112)' },
])('$what over a ground is one opaque colour', ({ drawn, gives }) => {
  expect(drawn).toBe(gives)
})

test('the preferred ink gives way to black or white where it would not read', () => {
  expect([contrast('#000', '#fff'), contrast('#345', '#345')]).toEqual([21, 1])
  // The two greys lie just either side of 4.5 on white: about 4.54 is kept, about 4.48 gives way
  // to black.
  expect(inkOn(light, '#ffffff', '#767676')).toBe('#767676')
  expect(inkOn(light, '#ffffff', '#777777')).toBe('#000')
  expect(inkOn(light, '#202020')).toBe('#fff')
})

test('a row that destroys reads on the tint of the pointer, in both looks', () => {
  for (const theme of [light, dark]) {
    // Stands for the row under the pointer: a tenth of the text colour over paper.
    const row = mix(theme.palette.text.primary, 0.1, theme.palette.background.paper)
    expect(contrast(dangerInk(theme), row)).toBeGreaterThan(4.5)
  }
})
