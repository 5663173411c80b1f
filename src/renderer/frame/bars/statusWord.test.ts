/*
 * Checks `keptWord` and `statusHead` as plain functions, without React. Each row of the first
 * table gives some facts and the tone, alarm and text expected of them, so the table also records
 * which fact wins when several hold.
 */
import { expect, test } from 'vitest'

import { keptWord, type StatusFacts, statusHead } from './statusWord.ts'

/**
 * Month 5 is June, since months count from zero. The date is built from local parts, so that the
 * time reads 14:05 in whichever time zone the test runs.
 */
const SAVED_AT = new Date(2026, 5, 3, 14, 5).getTime()
/**
 * Stands in for the translator by echoing the key and its values: 'shell.saved' with the time
 * 14:05 gives 'shell.saved 14:05'. A row thus shows both the text chosen and what was filled in.
 */
const s = (key: string, values?: object) => [key, ...Object.values(values ?? {})].join(' ')

// Several rows hold facts that a later rule would also match, so moving a rule in `keptWord` fails
// them. With own work 'saved' and status 'saving', the own word is dropped and 'shell.saving' is
// said; with status 'conflict' the problem comes before the own word.
test.each<{ when: string; facts: StatusFacts; says: string }>([
  {
    when: 'a drawing has unsaved work',
    facts: { own: { state: 'dirty' }, status: 'clean', connected: false },
    says: 'busy shell.notSaved',
  },
  {
    when: 'a drawing was saved into a scope that others changed',
    facts: { own: { state: 'saved', savedAt: SAVED_AT }, status: 'conflict' },
    says: 'problem! frame.workConflict',
  },
  {
    when: 'a drawing was saved and its scope is on its way',
    facts: { own: { state: 'saved', savedAt: SAVED_AT }, status: 'saving' },
    says: 'busy shell.saving',
  },
  {
    when: 'the source has a word of its own',
    facts: { sourceWord: { text: 'Two waiting', tone: 'waiting' }, unwritten: 'refused' },
    says: 'waiting! Two waiting',
  },
  {
    when: 'the last write failed',
    facts: { unwritten: 'failed', status: 'dirty', refusedWordKey: 'browser.refusedWord' },
    says: 'problem! browser.refusedWord',
  },
  { when: 'a write was refused', facts: { unwritten: 'refused' }, says: 'problem! frame.workRefused' },
  {
    when: 'others changed the same',
    facts: { status: 'conflict', connected: false },
    says: 'problem! frame.workConflict',
  },
  {
    when: 'offline with work waiting',
    facts: { connected: false, status: 'dirty', publishesSteps: true },
    says: 'waiting! frame.offlineWaiting',
  },
  {
    when: 'offline with none waiting',
    facts: { connected: false, status: 'clean' },
    says: 'offline frame.offline',
  },
  {
    when: 'nothing is kept',
    facts: { transient: true, place: 'Not kept', status: 'clean' },
    says: 'waiting! Not kept',
  },
  {
    when: 'an example is visited',
    facts: { transient: true, visiting: true, place: 'Example' },
    says: 'saved Example',
  },
  { when: 'no scope is open', facts: {}, says: 'saved frame.nothingWaiting' },
  { when: 'steps travel unseen', facts: { status: 'dirty', publishesSteps: true }, says: 'saved ' },
  {
    when: 'steps travel',
    facts: { status: 'saving', publishesSteps: true, sourceStatus: true },
    says: 'busy shell.stepsSending',
  },
  { when: 'saving', facts: { status: 'saving', savedAt: SAVED_AT }, says: 'busy shell.saving' },
  { when: 'saved', facts: { status: 'clean', savedAt: SAVED_AT }, says: 'saved shell.saved 14:05' },
  {
    when: 'nobody has changed the scope yet',
    facts: { status: 'clean' },
    says: 'saved frame.nothingWaiting',
  },
  { when: 'there is no file', facts: { status: 'no-file' }, says: 'saved shell.notSaved' },
])('when $when, the word is “$says”', ({ facts, says }) => {
  const { text, tone, alarm } = keptWord(facts, 'en', s)
  // The exclamation mark stands for the alarm. A word without text leaves the tone and a trailing
  // space, as in 'saved '.
  expect(`${tone}${alarm ? '!' : ''} ${text}`).toBe(says)
})

// The earliest break wins, and a colon stays with the head: in the second row it is at index 7, so
// the cut is at 8. A break at the very start does not count, or the head would be empty.
test.each([
  ['Saved', 'Saved', ''],
  ['Waiting: 3 steps · offline', 'Waiting:', ' 3 steps · offline'],
  ['Not saved — the server refused', 'Not saved', ' — the server refused'],
  [' — odd', ' — odd', ''],
])('of “%s” the head is “%s”', (text, head, tail) => {
  expect(statusHead(text)).toEqual({ head, tail })
})
