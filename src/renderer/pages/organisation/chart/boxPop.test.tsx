import { act, screen, within } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test } from 'vitest'

import { answerLeave, leaveAsked } from '#renderer/kit/drafts/leaveWithDrafts.ts'
import { useUnitViews } from '#renderer/session/useUnitViews.ts'
import type { PeopleRegister } from '#renderer/shell/people/usePeopleRegister.ts'
import { WithPeople } from '#test/drivers/openUnit.tsx'
import { openWorkspace } from '#test/drivers/openWorkspace.tsx'
import { organisationOf } from '#test/drivers/organisationOf.ts'

import { BoxPop } from './BoxPop.tsx'
import { type ChartDrawing, ChartDrawingContext, type ChartStand, ChartStandContext } from './chartDrawing.ts'

const { units, unitTypes, roles } = organisationOf({
  roles: { lead: {} },
  unitTypes: { team: { top: true, slots: [{ role: 'lead', min: 1 }] } },
  units: { desk: { unitTypeId: 'team' } },
})
const ada = { id: 'ada', name: 'Ada', pseudonym: 'P 1', kind: 'internal', state: 'active' }
const register = { people: [ada], distinct: [], readOnly: false } as unknown as PeopleRegister

function Vacancy() {
  const drawing = { here: useUnitViews(), day: '2030-01-01', mayStaff: () => true } as unknown as ChartDrawing
  return (
    <ChartDrawingContext value={drawing}>
      <ChartStandContext value={{ folded: new Set<string>() } as unknown as ChartStand}>
        <BoxPop popped={{ unitId: 'desk', roleId: 'lead', anchor: document.body }} onClose={() => {}} />
      </ChartStandContext>
    </ChartDrawingContext>
  )
}

test('whoever fills a vacancy keeps what they said, and hears it, when somebody else deletes the unit', async () => {
  const children = (
    <WithPeople register={register}>
      <Vacancy />
    </WithPeople>
  )
  const { act, frame, model } = await openWorkspace({ elements: units, unitTypes, roles }, { children })
  const question = within(await screen.findByRole('dialog'))
  const share = question.getByRole<HTMLInputElement>('textbox', { name: /share|time/i })
  await userEvent.clear(share)
  await userEvent.type(share, '40')
  await userEvent.click(question.getByRole('button', { name: /^Ada/ }))

  await act(() => frame.get().session!.dispatch({ type: 'element.delete', id: 'desk' }))
  expect(question.getByRole('status').textContent).toContain('no longer exists')
  expect(share.value).toBe('40')
  await userEvent.type(share, '{Enter}')
  expect(model().assignments ?? []).toEqual([])
})

test('whoever has begun to fill a vacancy is asked before their words go', async () => {
  const children = (
    <WithPeople register={register}>
      <Vacancy />
    </WithPeople>
  )
  await openWorkspace({ elements: units, unitTypes, roles }, { children })
  await userEvent.type(await screen.findByRole('textbox', { name: /share|time/i }), '4{Escape}')
  expect(leaveAsked()).toBe(true)
  act(() => answerLeave(false))
})
