import { expect, test } from 'vitest'

import { translator } from '#shared/words/translate.ts'

import { STILL_SAVING_MS } from '../notices/reaching.ts'
import { registerHostedStrings } from '../words/hostedWords.ts'
import { type WordFacts, wordFor } from './wordFor.ts'

registerHostedStrings()

const well: WordFacts = {
  pending: [],
  resolutions: [],
  reading: false,
  connected: true,
  sendingFor: 0,
  readOnly: false,
}
const [sent, held] = [{ state: 'sent' }, { state: 'held' }] as const
const offline = { connected: false }

test.each<[string, Partial<WordFacts>]>([
  ['Signed out', { signedIn: false, refusal: 'Update first.', resolutions: [{ scope: '' }] }],
  ['Signed out · 1 waiting', { signedIn: false, pending: [sent] }],
  ['Not taken by the server', { refusal: 'Update first.', unsettleable: 1 }],
  ['1 not saved', { refusal: 'Update first.', pending: [sent] }],
  ['2 not saved', { unsettleable: 2, resolutions: [{ scope: '' }] }],
  ['1 to settle', { resolutions: [{ scope: '' }], ...offline }],
  ['1 only in this window', { notKept: 1, pending: [sent] }],
  ['Not saved — the server refused', { unwritten: 'refused', ...offline }],
  ['Not saved — the server refused', { unwritten: 'failed', pending: [sent] }],
  ['1 only in this window', { unwritten: 'failed', pending: [sent], ...offline }],
  ['Connecting…', { reading: true, ...offline }],
  ['Offline', offline],
  ['Offline · 2 waiting', { pending: [held, sent], reading: true, ...offline }],
  ['1 waiting for a colleague’s change', { pending: [held, sent] }],
  ['Still saving…', { pending: [sent], sendingFor: STILL_SAVING_MS }],
  ['Saving…', { pending: [sent], sendingFor: STILL_SAVING_MS - 1, readOnly: true }],
  ['Saving…', { unwritten: 'waiting' }],
  ['Read only', { readOnly: true }],
  ['Saved', { signedIn: true }],
])('what matters most is said: %s', (text, facts) => {
  const { word, count } = wordFor({ ...well, ...facts })
  expect(translator('en')(word, { count })).toBe(text)
})
