import { renderHook } from '@testing-library/react'
import { expect, test } from 'vitest'

import { registerRights } from '#renderer/hosted/source/registerRights.ts'
import { personNames } from '#renderer/model/people/personNames.ts'
import { PersonNamesProvider } from '#renderer/shell/people/PersonNamesProvider.tsx'

import { useRecordedBy } from './useRecordedBy.ts'

test.each([
  { when: 'is not read yet', read: {}, by: { name: 'Ada Brook' } },
  { when: 'lacks them', read: { people: [] }, by: { name: 'Ada Brook' } },
  { when: 'has them', read: { people: [{ id: 'ada', name: 'Ada' }], me: 'ada' }, by: { person: 'ada' } },
])('whoever is signed in signs what they record also where the register $when', ({ read, by }) => {
  const you = { name: 'Ada Brook', account: 'a-1', role: 'contributor' } as const
  const { recorder } = registerRights({ here: () => undefined, recorder: () => undefined }, () => you)
  const names = personNames({ ...read, account: () => you.account, recorder } as never, String)
  const { result } = renderHook(useRecordedBy, {
    wrapper: ({ children }) => <PersonNamesProvider names={names}>{children}</PersonNamesProvider>,
  })
  expect(result.current).toEqual({ ...by, account: 'a-1' })
})
