import { expect, test } from 'vitest'

import { mergedText } from './mergedText.ts'

const lines = (...of: string[]) => of.join('\n')
const before = lines('# Aim', '', '# Data', '', '# Risks', '')

test.each<{ what: string; mine: string; theirs: string; both: string | undefined }>([
  {
    what: 'each wrote under another heading',
    mine: lines('# Aim', 'Fewer calls.', '', '# Data', '', '# Risks', 'Paper.', ''),
    theirs: lines('# Aim', '', '# Data', '', 'Litres', '', '# Risks', ''),
    both: lines('# Aim', 'Fewer calls.', '', '# Data', '', 'Litres', '', '# Risks', 'Paper.', ''),
  },
  {
    what: 'one took out what the other left alone',
    mine: lines('# Aim', ''),
    theirs: lines('# Goal', '', '# Data', '', '# Risks', ''),
    both: lines('# Goal', ''),
  },
  {
    what: 'one has the other’s words already',
    mine: lines('# Aim', 'Fewer calls.', '', '# Data', '', '# Risks', 'Paper.', ''),
    theirs: lines('# Aim', 'Fewer calls.', '', '# Data', '', '# Risks', ''),
    both: lines('# Aim', 'Fewer calls.', '', '# Data', '', '# Risks', 'Paper.', ''),
  },
  {
    what: 'one went on from the other’s words, beside them',
    mine: lines('# Aim', '', 'Fewer calls.', '', '# Facts', '', '# Risks', ''),
    theirs: lines('# Aim', '', 'Fewer calls.', '', '# Data', '', '# Risks', ''),
    both: undefined,
  },
  {
    what: 'both wrote in one place',
    mine: lines('# Aim', 'Fewer calls.', '', '# Data', '', '# Risks', ''),
    theirs: lines('# Aim', 'Fewer letters.', '', '# Data', '', '# Risks', ''),
    both: undefined,
  },
  { what: 'one took out what the other wrote in', mine: '', theirs: `${before}Paper.`, both: undefined },
])('$what', ({ mine, theirs, both }) => {
  expect(mergedText({ before, mine, theirs })).toBe(both)
  expect(mergedText({ before, mine: theirs, theirs: mine })).toBe(both)
})
