import { expect, test } from 'vitest'

import { translator } from '#shared/words/translate.ts'
import { cause, observation } from '#test/drivers/analysisRecords.ts'

import { addCauseLinked, BLANK_CAUSE, causeFromDraft } from './causeFromDraft.ts'
import { newObservationProblems } from './observationProblems.ts'
import { NO_SECTIONS, observationBody, observationSections } from './observationSections.ts'
import { recordObservation } from './recordObservation.ts'
import { similarTitles, titleWords } from './similarTitles.ts'
import { hintWords, wordingHint } from './wordingHint.ts'

const [t, nl] = [translator('en'), translator('nl')]

test('a description comes back in its sections, in whatever language it was written', () => {
  const sections = { saw: 'Two meters\n\n```sh\n# not a heading\n```', evidence: '', affected: 'Fitters' }
  expect(observationSections(observationBody(sections, nl))).toEqual(sections)
  expect(observationSections(' \n')).toEqual(NO_SECTIONS)
  expect(observationSections('## Evidence\n\nA photo')).toEqual({ ...NO_SECTIONS, evidence: 'A photo' })
})

test.each([
  { form: 'words before the first heading', body: 'Seen\n\n## Evidence' },
  { form: 'a heading of its own', body: '## Evidence\n\n## Costs' },
  { form: 'sections in another order', body: '## Evidence\n\n## What was seen' },
  { form: 'one section twice', body: '## Evidence\n\n## Bewijs' },
])('a text with $form is written whole', ({ body }) => {
  expect(observationSections(body)).toBeUndefined()
})

test('what is missing is told by field, and a day to come is not missing', () => {
  const said = { title: ' ', where: 'Here', by: { person: 'ada' }, date: '2026-03-03', affected: '' }
  expect(newObservationProblems(said, '2026-03-02')).toEqual({
    title: 'missing',
    date: 'future',
    affected: 'missing',
  })
})

test('titles that share two words are alike, whatever their accents and endings', () => {
  expect(titleWords('Déjà the metering meters of meter 12')).toEqual(['deja', 'meter'])
  const titles = ['Meters lost', 'A lost invoice', 'Invoices get lost in meters', 'Late'].map((title) => ({
    title,
  }))
  expect(similarTitles('Invoice of lost meter', titles)).toEqual([titles[2], titles[0], titles[1]])
  expect(similarTitles('Invoicing', titles)).toEqual([titles[1], titles[2]])
  expect(similarTitles('Lost', titles)).toEqual([])
})

test('the first word that judges is named as it was typed', () => {
  const words = hintWords('never| too  much |bad')
  expect(wordingHint('Badly read, Too much and never', words)).toBe('Too much')
  expect(wordingHint('Badly read', words)).toBeUndefined()
})

test('an observation is recorded with its causes, new ones numbered on', () => {
  let made = 0
  const draft = { ...BLANK_CAUSE, title: 'Haste', why: 'They said so' }
  const recorded = recordObservation(
    { observations: [observation('old', { number: 4 })], causes: [cause('held', [], { number: 7 })] },
    {
      title: 'Late',
      date: '2026-03-02',
      t,
      makeId: (prefix) => `${prefix}-${(made += 1)}`,
      causes: [
        { kind: 'new', draft },
        { kind: 'new', draft: { ...draft, root: true } },
        { kind: 'existing', id: 'held', strength: 'weak' },
      ],
    },
  )
  expect(recorded.observations[1]).toMatchObject({ id: 'ob-1', number: 5 })
  expect(recorded.causes.map(({ number, root, explains }) => [number, root, explains[0]])).toEqual([
    [7, undefined, { id: 'ob-1', strength: 'weak' }],
    [8, undefined, { id: 'ob-1', strength: 'normal' }],
    [9, true, { id: 'ob-1', strength: 'normal' }],
  ])
  expect(recorded.causes[1]?.body).toContain('They said so')
})

test('a new cause is linked to what lies behind it, unless it is the root', () => {
  const [late, deep] = [cause('late'), cause('deep')]
  const asked = {
    id: 'new',
    explains: { id: 'late' },
    behind: [{ id: 'deep', strength: 'strong' }],
    t,
  } as const
  const added = addCauseLinked([late, deep], { ...asked, draft: BLANK_CAUSE })
  expect(added[1]?.explains).toEqual([{ id: 'new', strength: 'strong' }])
  expect(addCauseLinked([late, deep], { ...asked, draft: { ...BLANK_CAUSE, root: true } })[1]).toBe(deep)
  expect(causeFromDraft({ ...BLANK_CAUSE, body: 'Mine' }, { id: 'a', number: 1, t }).body).toBe('Mine')
})
