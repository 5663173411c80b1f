/*
 * Checks the two readers of help texts against written-out results. The first table of cases feeds
 * whole sources to readMarkdown and compares blocks; the second feeds single lines to readInline
 * and compares runs. The small builders above the tables keep the expected values short.
 */
import { expect, test } from 'vitest'

import { readInline } from './readInline.ts'
import { readMarkdown } from './readMarkdown.ts'

const text = (said: string) => ({ kind: 'text', text: said })
/**
 * Fits only paragraphs without any marks, since it expects a single text run.
 */
const p = (said: string) => ({ kind: 'p', inline: [text(said)] })

// These cases pin the borders between blocks: which line closes a fence, what a list swallows
// until the next blank line, and that a short table row is not filled up to the width of its head.
test.each([
  { what: 'line ends of any machine', source: 'a\r\n\r\nb\rc', blocks: [p('a'), p('b c')] },
  { what: 'a heading reads as a paragraph', source: '## Word', blocks: [p('Word')] },
  {
    what: 'a longer fence is closed by one as long',
    source: '````js\n```\nx\n`````\nafter',
    blocks: [{ kind: 'code', text: '```\nx' }, p('after')],
  },
  {
    what: 'a fence never closed takes the rest',
    source: '```\na\n\nb',
    blocks: [{ kind: 'code', text: 'a\n\nb' }],
  },
  {
    what: 'the first marker says whether a list has numbers',
    source: 'Before\n1. one\n- two\nmore\n| row |',
    blocks: [p('Before'), { kind: 'ol', items: [[text('one')], [text('two more | row |')]] }],
  },
  {
    what: 'a table drops its line of dashes',
    source: '| A | B |\n|---|:-:|\n| 1 |',
    blocks: [{ kind: 'table', head: [[text('A')], [text('B')]], rows: [[[text('1')]]] }],
  },
])('blocks: $what', ({ source, blocks }) => {
  expect(readMarkdown(source)).toEqual(blocks)
})

// The first case pins that the strong form ends at the earliest pair of stars, which leaves the
// third star as plain text. The link cases pin that a label survives as text when its address does
// not begin with https, while the form in angle brackets also takes http.
test.each([
  { source: 'a **b *c*** d', runs: [text('a '), { kind: 'strong', children: [text('b *c')] }, text('* d')] },
  { source: '2 * 3 and _x_', runs: [text('2 * 3 and _x_')] },
  { source: '`*x*`', runs: [{ kind: 'code', text: '*x*' }] },
  {
    source: '[safe](https://a.example) [not](http://a.example)',
    runs: [{ kind: 'link', href: 'https://a.example', children: [text('safe')] }, text(' '), text('not')],
  },
  { source: '[run](javascript:alert)', runs: [text('run')] },
  {
    source: '<http://a.example>',
    runs: [{ kind: 'link', href: 'http://a.example', children: [text('http://a.example')] }],
  },
])('runs of $source', ({ source, runs }) => {
  expect(readInline(source)).toEqual(runs)
})
