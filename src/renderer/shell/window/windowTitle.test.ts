import { expect, test } from 'vitest'

import { windowTitleFor } from './windowTitle.ts'

test.each([
  {
    names: ['Northwind', 'Billing', 'Payments'],
    title: 'Payments — Billing — Northwind — Brackwyn Redidizev',
  },
  { names: ['Northwind', ' Northwind ', ''], title: 'Northwind — Brackwyn Redidizev' },
  { names: [''], title: 'Brackwyn Redidizev' },
  { names: ['Acme', '', '', 'Example'], title: 'Example · Acme — Brackwyn Redidizev' },
])('a window at $names is called $title', ({ names: [organisation = '', ...names], title }) => {
  expect(windowTitleFor(organisation, ...names)).toBe(title)
})
