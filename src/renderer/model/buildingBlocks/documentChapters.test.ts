import { expect, test } from 'vitest'

import { chapterBody, requirementHeading, withChapterBody, withChapterRenamed } from './documentChapters.ts'

const LOGIN = '### Login'
const PARTS = ['## Requirements', '## Eisen']
const text = (...lines: string[]) => lines.join('\n')

test.each([
  { what: 'an empty document', document: '', written: '## Requirements\n\n### Login\n\nNew\n' },
  {
    what: 'a part in another language',
    document: text('## Eisen', '', '### Audit', '', 'Old', '## Rest', ''),
    written: text('## Eisen', '', '### Audit', '', 'Old', '', '### Login', '', 'New', '', '## Rest', ''),
  },
  {
    what: 'the chapter that is there, with what lies in it',
    document: text('Intro', '### Login', 'Old', '#### More', '### Next'),
    written: text('Intro', '', '### Login', '', 'New', '', '### Next', ''),
  },
  {
    what: 'no heading in code',
    document: text('## Eisen', '```', '### Login', '```'),
    written: text('## Eisen', '```', '### Login', '```', '', '### Login', '', 'New', ''),
  },
])('a chapter is written into $what', ({ document, written }) => {
  expect(withChapterBody(document, LOGIN, ' New ', PARTS)).toBe(written)
  expect(chapterBody(written, LOGIN)).toBe('New')
})

test('an emptied chapter goes, and one that was never there changes nothing', () => {
  expect(withChapterBody('A\n### Login\nOld\n### B  ', LOGIN, ' ')).toBe('A\n\n### B\n')
  expect(withChapterBody('A \n\n', LOGIN, ' ', PARTS)).toBe('A \n\n')
})

test.each([
  { what: 'code left open', body: '~~~~\n# x', kept: '~~~~\n# x\n~~~~' },
  { what: 'headings as high as its own', body: '# A\n\n## B\n###### C', kept: '#### A\n\n##### B\n###### C' },
  { what: 'headings below its own', body: '#### A', kept: '#### A' },
])('a text with $what ends with its chapter', ({ body, kept }) => {
  const document = withChapterBody('### Login\n\nOld\n\n### Next\n\nStays\n', LOGIN, body)
  expect(chapterBody(document, LOGIN)).toBe(kept)
  expect(chapterBody(document, '### Next')).toBe('Stays')
})

test('renaming changes the heading line alone', () => {
  expect(requirementHeading({ text: ' Sign\n  in  once ' })).toBe('### Sign in  once')
  expect(withChapterRenamed('A  \n ### Login \nB', LOGIN, '### Sign in')).toBe('A  \n### Sign in\nB')
  expect(withChapterRenamed('## Login', LOGIN, '### Sign in')).toBe('## Login')
})
