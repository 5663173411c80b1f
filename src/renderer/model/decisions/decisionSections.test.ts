import { expect, test } from 'vitest'

import { LANGUAGES } from '#shared/words/languages.ts'
import { translator } from '#shared/words/translate.ts'

import { adrGateSection, adrOptionNames, bodyItems } from './decisionSections.ts'
import { draftedBody, madrTemplate } from './madrTemplate.ts'

const openIn = (body: string) => bodyItems(body).flatMap(({ item, ok }) => (ok ? [] : [item]))
const said = (outcome: string, options = '* Kafka — 96 %\n* [Own log](x): cheap\n* A') =>
  `## Considered options\n\n${options}\n\n## Decision outcome\n\n${outcome}`
const REST = ['context', 'consequence']

test('nothing in the template counts as written, in any language', () => {
  for (const language of LANGUAGES) {
    expect(openIn(madrTemplate(translator(language)))).toEqual([
      'context',
      'options',
      'outcome',
      'consequence',
    ])
  }
})

test('a drafted text leaves only the consequences to a person', () => {
  const texts = { context: 'We need a log.', drivers: [], options: ['Kafka — 96 %', 'Own log — 20 %'] }
  const body = draftedBody(translator('de'), { ...texts, outcome: 'Gewählt: „Kafka“.' })
  expect(openIn(body)).toEqual(['consequence'])
  expect(body).toMatch(
    /## Einflussfaktoren\n\n## Betrachtete Optionen\n\n\* Kafka[^]*\n## Weitere Informationen\n$/,
  )
})

test.each([
  { what: 'names an option in other letters', body: said('We take **KAFKA**, as ever.'), open: REST },
  { what: 'names one by its words', body: said('Our own log it is.'), open: REST },
  {
    what: 'only holds its letter within words',
    body: said('Because it adds value.'),
    open: ['context', 'outcome', 'consequence'],
  },
  { what: 'names it beside such words', body: said('A cat says: A.'), open: REST },
  {
    what: 'weighs only one',
    body: said('Kafka', '* Kafka\n  * fast\n  * new'),
    open: ['context', 'options', 'consequence'],
  },
  {
    what: 'stands under smaller headings',
    body: '## Context and problem statement\n### Today\n\nIt breaks.\n## Decision outcome\n### Consequences ##\n1. Good, because …\n2. Less to run',
    open: ['options', 'outcome'],
  },
  {
    what: 'says nothing but its consequences',
    body: '# Decision outcome\n## Consequences\n### At once\n* Kafka\n\n## Considered options\n* Kafka\n* None',
    open: ['context', 'outcome'],
  },
  {
    what: 'has its heading in a fenced block',
    body: '```\n## Context and problem statement\nwords\n```',
    open: ['context', 'options', 'outcome', 'consequence'],
  },
])('a text that $what', ({ body, open }) => {
  expect(openIn(body)).toEqual(open)
})

test('a heading and the names of the options lead a person to what is missing', () => {
  expect(adrOptionNames(said(''))).toEqual(['Kafka', 'Own log', 'A'])
  expect(['*Gevolgen*', 'Besluit', 'Kafka'].map(adrGateSection)).toEqual([
    'consequence',
    'outcome',
    undefined,
  ])
})
