import { expect, test } from 'vitest'

import { type PickerOption, pickerRows } from './pickerRows.ts'

const named = (...labels: string[]): PickerOption[] => labels.map((label) => ({ id: label, label }))
const asked = { typed: '', mayCreate: true, maxShown: 50 }

function read(given: Partial<Parameters<typeof pickerRows>[0]> & { options: readonly PickerOption[] }) {
  const { rows, more, note } = pickerRows({ ...asked, ...given })
  const words = rows.map((row) => {
    if (row.kind === 'option') return row.option.label
    if (row.kind === 'create') return '+'
    return `# ${'key' in row ? row.key : row.words}`
  })
  return [...words, ...(more > 0 ? [more] : []), ...(note ? [note] : [])]
}

const PAYING = [
  { id: '1', label: 'Shop', detail: 'payment' },
  { id: '2', label: 'Unpaid pay' },
  { id: '3', label: 'Payroll' },
  { id: '4', label: 'Pay' },
]

test.each([
  {
    what: 'the closest names come first, and a held name is not made again',
    given: { options: PAYING, typed: 'pay' },
    reads: ['Pay', 'Payroll', 'Unpaid pay', 'Shop'],
  },
  {
    what: 'a name that several have is held too',
    given: {
      options: [...named('CRM archive'), { id: 'crm', label: 'CRM (Sales)', name: 'CRM' }],
      typed: 'crm',
    },
    reads: ['CRM (Sales)', 'CRM archive'],
  },
  {
    what: 'what is made may have the name of something of another kind',
    given: { options: [{ id: 'crm', label: 'CRM', isOther: true }], typed: 'crm' },
    reads: ['CRM', '+'],
  },
  {
    what: 'accents and capitals do not matter, and a new name can be made',
    given: { options: named('eco-system', 'Economy', 'Shop'), typed: 'Éco' },
    reads: ['eco-system', 'Economy', '+'],
  },
  {
    what: 'groups stand together, and are cut after that',
    given: {
      options: ['B', 'A', 'B'].map((group, at) => ({ id: `${at}`, label: `${group}${at}`, group })),
      maxShown: 2,
    },
    reads: ['# B', 'B0', 'B2', 1],
  },
  {
    what: 'recent ones stand in for all until something is typed',
    given: { options: PAYING, recent: named('Shop') },
    reads: ['# kit.picker.recent', 'Shop'],
  },
  { what: 'none are recent', given: { options: PAYING, recent: [] }, reads: ['kit.picker.typeToSearch'] },
  {
    what: 'there is nothing to choose, and nothing can be made',
    given: { options: [], mayCreate: false },
    reads: ['kit.picker.none'],
  },
  {
    what: 'nothing matches and nothing can be made',
    given: { options: PAYING, typed: 'x', mayCreate: false },
    reads: ['kit.picker.nothing'],
  },
])('$what', ({ given, reads }) => {
  expect(read(given)).toEqual(reads)
})
