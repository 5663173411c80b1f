/*
 * Checks which key presses fit a chord on a Mac and elsewhere, on several keyboard layouts, and
 * how a chord is written.
 */
import { expect, test } from 'vitest'

import { type ChordPress, formatChord, matchEvent } from './chords.ts'

/**
 * `held` is searched for the names of modifiers, so "ctrl cmd" holds both. With an empty `code` a
 * press counts by its `key` alone.
 */
const press = (key: string, held = '', code = ''): ChordPress => ({
  key,
  code,
  ctrlKey: held.includes('ctrl'),
  metaKey: held.includes('cmd'),
  shiftKey: held.includes('shift'),
  altKey: held.includes('alt'),
})

// Control+Shift+Z does not fit Mod+z, as a Shift that is not asked for rules a press out; = is
// spared that, so a shifted + fits it. The 1 arrives as "!" and is found by its place, Digit1.
test.each([
  { keys: ['Mod', 'a'], pressed: press('a', 'cmd'), mac: true, other: false },
  { keys: ['Mod', 'a'], pressed: press('a', 'ctrl'), mac: false, other: true },
  { keys: ['Mod', 'a'], pressed: press('a', 'ctrl cmd'), mac: false, other: false },
  { keys: ['Mod', 'z'], pressed: press('Z', 'ctrl shift'), mac: false, other: false },
  { keys: ['='], pressed: press('='), mac: true, other: true },
  { keys: ['='], pressed: press('+', 'shift'), mac: true, other: true },
  { keys: ['='], pressed: press('=', 'ctrl'), mac: false, other: false },
  { keys: ['-'], pressed: press('_', 'shift'), mac: false, other: false },
  { keys: ['Delete'], pressed: press('Backspace'), mac: true, other: true },
  { keys: ['Arrow'], pressed: press('ArrowLeft', 'alt'), mac: false, other: false },
  { keys: ['Shift', '1'], pressed: press('!', 'shift', 'Digit1'), mac: true, other: true },
])('$pressed.key is $keys on a Mac: $mac, elsewhere: $other', ({ keys, pressed, ...on }) => {
  const matches = [matchEvent(pressed, { keys }, 'mac'), matchEvent(pressed, { keys }, 'other')]
  expect(matches).toEqual([on.mac, on.other])
})

// All three press the same place, KeyZ. It decides only for я, which is no Latin letter; y and w
// count as written, and w fits neither chord.
test.each([
  { layout: 'Russian', pressed: press('я', 'ctrl', 'KeyZ'), matches: 'z' },
  { layout: 'German', pressed: press('y', 'ctrl', 'KeyZ'), matches: 'y' },
  { layout: 'French', pressed: press('w', 'ctrl', 'KeyZ'), matches: undefined },
])('on a $layout keyboard the letter that is printed counts, if it is Latin', ({ pressed, matches }) => {
  const letters = ['y', 'z'].filter((letter) => matchEvent(pressed, { keys: ['Mod', letter] }, 'other'))
  expect(letters).toEqual(matches ? [matches] : [])
})

// Both chords reach `chordName` as Mod, Shift, z, so the order of the signs on a Mac is settled
// there.
test('a chord is written with its modifiers first', () => {
  expect(formatChord({ keys: ['Shift', 'Mod', 'z'] }, 'mac')).toBe('⇧⌘Z')
  expect(formatChord({ keys: ['Mod', 'Shift', 'z'] }, 'other', 'de')).toBe('Strg+Umschalt+Z')
})
