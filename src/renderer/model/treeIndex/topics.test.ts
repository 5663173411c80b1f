import { expect, test } from 'vitest'

import { endedOn, type RelevantLink, stoppedToday, withDays, withLink } from '../scopes/relevantTo.ts'
import {
  choosableScopes,
  principleReadsAt,
  relevantPlaces,
  topicFiledUnder,
  topicFindings,
  topicRowsAt,
  topicsInForce,
} from './topics.ts'

const scope = (path: string, relevantTo?: readonly RelevantLink[]) => ({
  path,
  ...(relevantTo && { relevantTo }),
})
const SCOPES = [
  scope(''),
  scope('sales'),
  scope('sales/web'),
  scope('support'),
  scope('topics'),
  {
    ...scope('topics/privacy', [{ path: 'sales' }, { path: 'support', until: '2026-06-14' }]),
    kind: 'topic' as const,
  },
  scope('topics/privacy/cameras', [
    { path: 'gone', from: '2026-01-01', until: '2026-01-02' },
    { path: 'gone' },
  ]),
]
const TODAY = '2026-06-15'

test('a topic is relevant where its links hold, and so are those inside it', () => {
  expect(relevantPlaces('topics/privacy/cameras', SCOPES, TODAY)).toEqual(['gone', 'sales'])
  expect(topicRowsAt('sales', SCOPES, TODAY)).toEqual(['topics/privacy'])
  expect(topicRowsAt('support', SCOPES, TODAY)).toEqual([])
  expect(topicsInForce('sales/web', SCOPES, TODAY)).toEqual(['topics/privacy', 'topics/privacy/cameras'])
})

test.each([
  { at: 'sales/web', keeper: 'sales', reads: true },
  { at: 'sales/web', keeper: 'topics/privacy', reads: true },
  { at: 'support', keeper: 'topics/privacy', reads: false },
  { at: 'sales', keeper: 'sales/web', reads: false },
])('"$at" goes by the principles of "$keeper": $reads', ({ at, keeper, reads }) => {
  expect(principleReadsAt(SCOPES, TODAY)(at, keeper)).toBe(reads)
})

test('a scope that is gone is found once for each topic that names it', () => {
  expect(topicFindings(SCOPES)).toEqual([
    {
      key: 'check.relevantGone',
      scope: 'topics/privacy/cameras',
      id: 'gone',
      name: 'gone',
      fields: ['gone'],
    },
  ])
})

test('topics are filed among topics, and chosen apart from the other scopes', () => {
  expect(topicFiledUnder(SCOPES, 'topics/privacy')).toBe('topics/privacy')
  expect(topicFiledUnder(SCOPES, 'sales')).toBe('topics')
  const choices = choosableScopes(SCOPES, (path) => path.toUpperCase(), { withTopics: true })
  expect(choices.map(({ depth, name, topic }) => `${depth} ${name}${topic ? ' (topic)' : ''}`)).toEqual([
    '0 TOPICS/PRIVACY (topic)',
    '1 TOPICS/PRIVACY/CAMERAS (topic)',
    '0 ',
    '1 SALES',
    '2 SALES/WEB',
    '1 SUPPORT',
  ])
  expect(choosableScopes(SCOPES, String)).toHaveLength(4)
})

const ended = { path: 'sales', from: '2026-01-01', until: '2026-02-01' }
const standing = { path: 'support', from: '2026-03-01' }
test.each([
  {
    edit: 'a second standing link',
    links: (held: readonly RelevantLink[]) => withLink(held, 'support'),
    left: [ended, standing],
  },
  {
    edit: 'a new link after an ended one',
    links: (held: readonly RelevantLink[]) => withLink(held, 'sales', TODAY),
    left: [ended, standing, { path: 'sales', from: TODAY }],
  },
  {
    edit: 'an end before the begin',
    links: (held: readonly RelevantLink[]) => endedOn(held, standing, '2026-02-28'),
    left: [ended],
  },
  {
    edit: 'a stop today',
    links: (held: readonly RelevantLink[]) => stoppedToday(held, 'support', TODAY),
    left: [ended, { ...standing, until: '2026-06-14' }],
  },
  {
    edit: 'a stop of two links that hold',
    links: (held: readonly RelevantLink[]) =>
      stoppedToday([...held, { path: 'support', from: TODAY }], 'support', TODAY),
    left: [ended, { ...standing, until: '2026-06-14' }],
  },
  {
    edit: 'a stop of what does not hold',
    links: (held: readonly RelevantLink[]) => stoppedToday(held, 'sales', TODAY),
    left: [ended, standing],
  },
  {
    edit: 'other days',
    links: (held: readonly RelevantLink[]) => withDays(held, standing, { from: '', until: '2027-01-01' }),
    left: [ended, { path: 'support', until: '2027-01-01' }],
  },
  {
    edit: 'an end where others have moved the begin',
    links: ([, now]: readonly RelevantLink[]) => endedOn([{ ...now!, from: '2026-04-01' }], standing, TODAY),
    left: [{ ...standing, from: '2026-04-01', until: TODAY }],
  },
  {
    edit: 'an end where others have set another one',
    links: ([, now]: readonly RelevantLink[]) => endedOn([{ ...now!, until: '2027-01-01' }], standing, TODAY),
    left: undefined,
  },
])('$edit leaves the links as they should be', ({ links, left }) => {
  expect(links([ended, standing])).toEqual(left)
})
