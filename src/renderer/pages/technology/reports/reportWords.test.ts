import { expect, test } from 'vitest'

import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { platformReport } from '#renderer/model/technology/platformReport.ts'
import { serviceReport } from '#renderer/model/technology/serviceReport.ts'
import { DEFAULT_TRANSLATE } from '#shared/words/translate.ts'
import { element, line } from '#test/drivers/smallRecords.ts'

import { platformSentence, serviceSentence } from './reportWords.ts'

const ELEMENTS = [
  element('hall', { kind: 'platform' }),
  element('rack', { kind: 'platform', parentId: 'hall' }),
  element('mail', { kind: 'platformService', lifecycleDates: { retired: '2027-01-01' } }),
  element('shop'),
  element('web', { kind: 'component', parentId: 'shop' }),
  element('crm'),
]
const [RUNS, PART, BINDS] = [
  line('hostedOn', 'crm', 'rack'),
  line('hostedOn', 'web', 'rack'),
  line('uses', 'crm', 'rack', { id: 'binds' }),
]
const DELIVERS = line('realises', 'rack', 'mail')
const model = (relations: readonly object[]) =>
  ({ name: '', elements: ELEMENTS, relations, diagrams: [] }) as unknown as StoredModel

test.each([
  { when: 'nothing stands on it', lines: [], says: 'No application depends on it.' },
  {
    when: 'all comes through a service',
    lines: [DELIVERS, line('uses', 'shop', 'mail')],
    says: '1 application depends on it: 1 through a service. What stays: hall.',
  },
  {
    when: 'one stands on it in two ways',
    lines: [RUNS, PART, BINDS],
    says: '2 applications depend on it: 2 by hosting, 1 directly. What stays: hall.',
  },
])('of a platform is said, where $when: $says', ({ lines, says }) => {
  expect(platformSentence(platformReport(model(lines), 'rack')!, DEFAULT_TRANSLATE)).toBe(says)
})

const ENDS = { validUntil: '2026-12-31' }
test.each([
  { when: 'nobody uses it', lines: [], says: 'Nobody uses it.' },
  {
    when: 'one leaves before it goes',
    lines: [line('uses', 'shop', 'mail'), line('uses', 'crm', 'mail', ENDS)],
    says: 'Left without it: 1 application; gone in time: 1.',
  },
  {
    when: 'it only comes with a platform',
    lines: [DELIVERS, RUNS],
    says: 'No application says that it uses it; 1 by their hosting alone.',
  },
])('of a service is said, where $when: $says', ({ lines, says }) => {
  expect(serviceSentence(serviceReport(model(lines), 'mail')!, DEFAULT_TRANSLATE)).toBe(says)
})
