import { expect, test } from 'vitest'

import { analysis, cause, observation } from '#test/drivers/analysisRecords.ts'

import type { AnalysisRead } from '../readers/readerContext.ts'
import { type AcrossRequest, linkChoices, linkKnown } from './linkChoices.ts'
import { answerWhy, candidatesFor, type WhyAsk } from './whyAsk.ts'

const work = analysis('sales', {
  observations: [observation('seen'), observation('also')],
  causes: [
    cause('known', ['seen']),
    cause('free'),
    cause('deep', ['known']),
    cause('root', [], { root: true }),
  ],
})
const below = [analysis('sales/shop', { causes: [cause('near'), cause('nearRoot', [], { root: true })] })]
const reader: AnalysisRead = { here: 'sales', work, below, decisions: [], plans: [] }
const now = { ...work, comments: [], citations: [] }

test.each<{ asked: string; ask: WhyAsk; offered: readonly string[] }>([
  { asked: 'an observation', ask: { mode: 'cause', ids: ['seen'] }, offered: ['free', 'deep', 'root'] },
  {
    asked: 'several at once',
    ask: { mode: 'cause', ids: ['seen', 'also'] },
    offered: ['free', 'deep', 'root'],
  },
  { asked: 'a cause', ask: { mode: 'deeper', ids: ['deep'] }, offered: ['free', 'root'] },
])('asked about $asked, only causes that can be the answer are offered', ({ ask, offered }) => {
  expect(candidatesFor(work.causes, ask).map(({ id }) => id)).toEqual(offered)
})

test('one answer explains all that was asked, unless something of it is gone or has ended meanwhile', () => {
  const answered = answerWhy({ mode: 'cause', ids: ['seen', 'also'] }, 'free', 'strong')(now)
  expect(answered).toMatchObject({
    causes: [{}, { explains: [{ id: 'seen', strength: 'strong' }, { id: 'also' }] }, {}, {}],
  })
  expect(answerWhy({ mode: 'cause', ids: ['gone'] }, 'free', 'normal')(now)).toBeUndefined()
  expect(answerWhy({ mode: 'deeper', ids: ['root'] }, 'free', 'normal')(now)).toHaveProperty('refused')
})

test.each<{ way: string; request: AcrossRequest; keys: readonly string[] }>([
  {
    way: 'down to a cause below',
    request: { mode: 'local', id: 'free' },
    keys: ['sales/shop#near'],
  },
  {
    way: 'from a cause below up',
    request: { mode: 'org', id: 'near', scope: 'sales/shop' },
    keys: ['known', 'free', 'deep', 'root'],
  },
])('a link leads $way, and the open scope keeps it', ({ request, keys }) => {
  const choices = linkChoices(request, reader)
  expect(choices.map(({ key }) => key)).toEqual(keys)
  const linked = linkKnown(choices[0]!, 'weak', request, reader)(now) as Partial<typeof now>
  expect(linked.causes?.flatMap(({ explains }) => explains)).toContainEqual({
    id: 'near',
    scope: 'sales/shop',
    strength: 'weak',
  })
})
