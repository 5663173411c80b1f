/*
 * Drives the steps of a chooser against real files in a temporary folder that is made anew for
 * each test. The table checks what a single step leads to, a chosen path or something to show. The
 * last test checks the listing and that a newly made folder is entered.
 */
import { mkdir, mkdtemp, rm, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'

import { afterEach, beforeEach, expect, test } from 'vitest'

import { WORDS } from '#test/drivers/headless.ts'

import { nextStep } from './folders.ts'
import type { ChooserStep } from './shellMessages.ts'

let inside: string
beforeEach(async () => {
  // mkdtemp adds random characters to the prefix, so parallel runs do not meet.
  inside = await mkdtemp(join(tmpdir(), 'folders-'))
  await mkdir(join(inside, 'Plans'))
  await mkdir(join(inside, '.hidden'))
  await writeFile(join(inside, 'a.pdf'), '')
})
afterEach(() => rm(inside, { recursive: true, force: true }))

/**
 * Whether the choice has a name decides the mode: without one a folder is wanted, with one a place
 * to save a file. The extension of that name, here .pdf, is added to what was typed if it is
 * lacking. "Plan 2.1" therefore becomes "Plan 2.1.pdf", although ".1" looks like an ending.
 */
const folder = { words: WORDS }
const file = { words: WORDS, name: 'b.pdf' }

// The table is built before beforeEach has run, so its rows leave "inside" blank.
test.each<{ what: string; step: ChooserStep; choice: typeof folder; answer: object }>([
  {
    what: 'a folder',
    step: { takes: 'Plans', inside: '', replaces: false },
    choice: folder,
    answer: { chosen: 'Plans' },
  },
  {
    what: 'no file for a folder',
    step: { takes: 'a.pdf', inside: '', replaces: false },
    choice: folder,
    answer: { shown: { note: '“a.pdf” cannot be opened.' } },
  },
  {
    what: 'a new file',
    step: { takes: 'b.pdf', inside: '', replaces: false },
    choice: file,
    answer: { chosen: 'b.pdf' },
  },
  {
    what: 'a new file with the ending that a person has left out',
    step: { takes: 'Plan 2.1', inside: '', replaces: false },
    choice: file,
    answer: { chosen: 'Plan 2.1.pdf' },
  },
  {
    what: 'no file over another unasked, also without its ending',
    step: { takes: 'a', inside: '', replaces: false },
    choice: file,
    answer: { shown: { note: '“a.pdf” is already there.', replaces: true } },
  },
  {
    what: 'no file over another unasked',
    step: { takes: 'a.pdf', inside: '', replaces: false },
    choice: file,
    answer: { shown: { note: '“a.pdf” is already there.', replaces: true } },
  },
  {
    what: 'a file over another once asked',
    step: { takes: 'a.pdf', inside: '', replaces: true },
    choice: file,
    answer: { chosen: 'a.pdf' },
  },
  {
    what: 'no file in a folder that is not there',
    step: { takes: 'No/b.pdf', inside: '', replaces: false },
    choice: file,
    answer: { shown: {} },
  },
  {
    what: 'no folder that is there already',
    step: { makes: 'Plans', inside: '' },
    choice: file,
    answer: { shown: { note: '“Plans” cannot be created.' } },
  },
])('a chooser gives $what', async ({ step, choice, answer }) => {
  // The real folder has to be spread last to replace the blank one of the row.
  const next = await nextStep({ ...step, inside } as ChooserStep, choice)
  // Chosen paths are relative in the table and come back absolute; expected listings are compared
  // as they stand.
  const chosen = 'chosen' in answer ? { chosen: join(inside, String(answer.chosen)) } : answer
  // Keys that the row does not mention are ignored, so "shown: {}" asks only that something is
  // shown and nothing chosen.
  expect(next).toMatchObject(chosen)
})

test('a chooser shows folders, and files only where one is saved; a new folder is entered', async () => {
  const shown = await nextStep({ goesTo: inside }, folder)
  // Arrays must match in length even here, so this also shows that ".hidden" is left out.
  expect(shown).toMatchObject({ shown: { folder: inside, folders: [{ name: 'Plans' }], files: [] } })
  expect(await nextStep({ goesTo: inside }, file)).toMatchObject({ shown: { files: ['a.pdf'] } })
  expect(await nextStep({ makes: 'New', inside }, folder)).toMatchObject({
    shown: { folder: join(inside, 'New') },
  })
})
