import { expect, test } from 'vitest'

import type { Abilities } from '#renderer/shell/commands/offered.ts'

import { exampleWord, menuKey } from './menuKey.ts'

const CAN: Abilities = { scope: true, connect: true, picture: true, example: true }
const HERE = { boardUp: false, modal: false, visiting: false }

const press = (chord: string) => ({
  key: chord.split(' ').at(-1) ?? '',
  ctrlKey: true,
  metaKey: false,
  altKey: false,
  shiftKey: chord.includes('shift'),
})

test.each([
  { chord: 's', where: 'with a scope open', answer: { run: { type: 'save' } } },
  { chord: 's', where: 'on a board, which saves itself', at: { boardUp: true }, answer: undefined },
  { chord: 's', where: 'on a home', can: { scope: false }, answer: { refused: 'menu.saveNothingOpen' } },
  { chord: 's', where: 'in an example', at: { visiting: true }, answer: { refused: 'menu.saveExample' } },
  { chord: 's', where: 'under a dialog', at: { modal: true, boardUp: true }, answer: {} },
  {
    chord: 'shift O',
    where: 'with no other place',
    can: { connect: false },
    answer: { refused: 'menu.notNow' },
  },
  { chord: ',', where: 'anywhere', answer: { run: { type: 'preferences' } } },
  { chord: 'j', where: 'anywhere', answer: undefined },
])('Ctrl $chord $where answers $answer', ({ chord, can, at, answer }) => {
  expect(menuKey(press(chord), { ...CAN, ...can }, { ...HERE, ...at }, false)).toEqual(answer)
})

test.each([
  { refused: 'menu.saveNothingOpen', visiting: undefined, said: 'menu.saveNothingOpen' },
  { refused: 'menu.saveNothingOpen', visiting: 'copy' as const, said: 'menu.saveExampleCopy' },
  { refused: 'menu.saveExample', visiting: true as const, said: 'menu.saveExample' },
  { refused: 'menu.notNow', visiting: 'copy' as const, said: 'menu.notNow' },
])('$refused is said as $said in a visit that is $visiting', ({ refused, visiting, said }) => {
  expect(exampleWord(refused, visiting)).toBe(said)
})
