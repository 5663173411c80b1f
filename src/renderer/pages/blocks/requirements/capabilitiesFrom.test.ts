import { expect, test } from 'vitest'

import { capabilitiesFrom } from './capabilitiesFrom.ts'

test('a pasted list gives each capability once, and tells the musts', () => {
  const pasted = '- Single sign-on!\r\n* single sign-on\n1) Audit trail\n!\n\n1.5 seconds\n!! Odd\n• KNOWN'
  expect(capabilitiesFrom(pasted, ['Known '])).toEqual([
    { text: 'Single sign-on', must: true },
    { text: 'Audit trail', must: false },
    { text: '1.5 seconds', must: false },
    { text: '! Odd', must: true },
  ])
})
