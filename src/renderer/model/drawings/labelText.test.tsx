/*
 * Checks that a label is read as markup where `html` is set: a `div` or `br` parts words, while
 * `b` is no block, so `in` and `take` join.
 */
import { expect, test } from 'vitest'

import { labelText } from './labelText.ts'

test.each([
  ['no label', undefined, true, ''],
  ['a plain label, whatever it holds', '<b> &amp;', false, '<b> &amp;'],
  ['a name written for markup, blanks included', ' Care &amp; &lt;3  x', true, ' Care & <3  x'],
  ['markup, as it is read on the shape', '<div>Order</div><b>in</b>take<br>desk', true, 'Order intake desk'],
  ['a script, which nobody reads', 'A<script>b()</script>', true, 'A'],
])('%s', (_, label, html, text) => {
  expect(labelText(label, html)).toBe(text)
})
