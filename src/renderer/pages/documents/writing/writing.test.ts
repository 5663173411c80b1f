import { expect, test } from 'vitest'

import { AT, insertBlock, insertInline, TO } from './blocks.ts'
import { continueOnEnter } from './enterKey.ts'
import { toggleInline } from './inlineMarks.ts'
import { cycleHeading, toggleLineMark } from './lineMarks.ts'
import { insertLink, linkOnPaste } from './links.ts'
import { tabIn } from './tabKey.ts'
import type { TextState } from './textState.ts'

/** A text with its selection, written as “‹…›”; a caret is “¦”. */
function state(written: string): TextState {
  const text = written.replaceAll(/[‹›¦]/g, '')
  const start = written.search(/[‹¦]/)
  return { text, start, end: written.includes('›') ? written.indexOf('›') - 1 : start }
}

function shown(after: TextState | undefined): string | undefined {
  if (!after) return undefined
  const { text, start, end } = after
  return start === end
    ? `${text.slice(0, start)}¦${text.slice(end)}`
    : `${text.slice(0, start)}‹${text.slice(start, end)}›${text.slice(end)}`
}

type Cases = readonly (readonly [before: string, after: string | undefined])[]

function tell(gesture: string, change: (before: TextState) => TextState | undefined, cases: Cases): void {
  test.each(cases)(`${gesture}: %j becomes %j`, (before, after) => {
    expect(shown(change(state(before)))).toBe(after)
  })
}

tell('bold', (before) => toggleInline(before, '**'), [
  ['a¦b', 'a**¦**b'],
  ['a**¦**b', 'a¦b'],
  ['**a¦** b', '**a**¦ b'],
  ['**a** ¦**b**', '**a** **¦****b**'],
  ['‹**word**›', '‹word›'],
  ['**‹word›**', '‹word›'],
  ['a ‹word›', 'a **‹word›**'],
])

tell('a link', (before) => insertLink(before, 'words'), [
  ['a ‹word›', 'a [word](‹https://›)'],
  ['a ¦', 'a [‹words›](https://)'],
])

tell('an address over words', (before) => linkOnPaste(before, ' HTTPS://a.b/c \n'), [
  ['‹a word›.', '[a word](HTTPS://a.b/c)¦.'],
  ['a ¦', undefined],
  ['‹a\nb›', undefined],
  ['‹https://d.e›', undefined],
  ['[‹word›](x)', undefined],
])

test('other texts are pasted over words as they are', () => {
  expect(linkOnPaste(state('‹word›'), 'see https://a.b')).toBeUndefined()
})

tell('numbers', (before) => toggleLineMark(before, 'number'), [
  ['‹3. a\n\n  - [x] b\n›c', '‹1. a\n\n  2. b›\nc'],
  ['‹1. a\n\n  2. b›', '‹a\n\n  b›'],
  ['‹a\n›b', '1. ‹a\n›b'],
])

tell('a bullet', (before) => toggleLineMark(before, 'bullet'), [
  ['¦', '- ¦'],
  ['  - [ ] a¦', '  - a¦'],
  ['- ¦a', '¦a'],
  ['¦- a', '¦a'],
])

tell('a heading', cycleHeading, [
  ['x\na¦b', 'x\n## a¦b'],
  ['# a¦', '## a¦'],
  ['## a¦', '### a¦'],
  ['#¦## a', '¦a'],
  ['#tag¦', '## #tag¦'],
])

tell('a block', (before) => insertBlock(before, `<${AT}b${TO}>`), [
  ['¦', '<‹b›>\n'],
  ['one ‹x›two', 'one \n\n<‹b›>\n\ntwo'],
  ['one\n¦\ntwo', 'one\n\n<‹b›>\n\ntwo'],
])

tell('a rule', (before) => insertBlock(before, '---'), [
  ['one¦', 'one\n\n---\n¦'],
  ['one¦two', 'one\n\n---\n\n¦two'],
])

tell('a snippet within a line', (before) => insertInline(before, `[${AT}]`), [['a‹x›b', 'a[¦]b']])

tell('Enter', continueOnEnter, [
  ['plain¦', undefined],
  ['  * one¦ two', '  * one\n  * ¦ two'],
  ['9) a¦', '9) a\n10) ¦'],
  ['- [X] a¦', '- [X] a\n- [ ] ¦'],
  ['>a¦', '>a\n>¦'],
  ['-¦ a', undefined],
  ['- a\n- ¦\nb', '- a\n\n¦\nb'],
  ['- ¦', '¦'],
  ['- ¦ ', undefined],
  ['```\n- a¦', undefined],
  ['| a | b |¦', '| a | b |\n| ¦ |  |'],
  ['| a ¦| b |', undefined],
  ['| a |\n| ¦ |', '| a |\n\n¦'],
  ['| a | b |¦\n|---|---|', '| a | b |\n|---|---|\n| ¦ |  |'],
])

const TABLE = (head: string, body: string) => `${head}\n|---|:-:|\n${body}`

tell('Tab', (before) => tabIn(before, false), [
  ['plain¦', undefined],
  ['- a¦', '  - a¦'],
  ['  - a¦', undefined],
  ['- a\n  - b¦', undefined],
  ['1. a\n  - b¦', '1. a\n    - b¦'],
  ['‹- a\n\nb›', '‹  - a\n\n  b›'],
  ['```\na¦', '```\n  a¦'],
  [TABLE('| a¦ | b\\|c |', '| d | e |'), TABLE('| a | ‹b\\|c› |', '| d | e |')],
  [TABLE('| a | ‹b› |', '| d | e |'), TABLE('| a | b |', '| ‹d› | e |')],
  [TABLE('| a | b¦ |', '|| e |'), TABLE('| a | b |', '|¦| e |')],
  [TABLE('| a | b |', '| d | e¦ |'), `${TABLE('| a | b |', '| d | e |')}\n| ¦ |  |`],
  ['| a | b¦ |\n|---|---|\n\ntext', '| a | b |\n|---|---|\n| ¦ |  |\n\ntext'],
  ['| a |\n| ¦ |', undefined],
  ['| ‹a b› c | d |', undefined],
])

tell('Shift+Tab', (before) => tabIn(before, true), [
  ['  - a¦', '- a¦'],
  ['\t- a¦', '- a¦'],
  ['- a¦', undefined],
  ['```\na¦', '```\na¦'],
  [TABLE('| a | b |', '| ‹d› | e |'), TABLE('| a | ‹b› |', '| d | e |')],
  [TABLE('| a¦ | b |', '| d | e |'), undefined],
])
