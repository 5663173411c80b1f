import { render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'

import type { CheckKey } from '#renderer/model/checks/checkCatalogue.ts'
import { groupByCheck } from '#renderer/model/checks/groupByCheck.ts'
import { checkMarkFor } from '#renderer/model/findings/checkMarks.ts'
import type { ModelSession } from '#renderer/session/modelSession/modelSession.ts'
import { ScopeSessionContext } from '#renderer/session/useScopeSession.ts'
import type { OpenSession } from '#renderer/shell/parts/moves.ts'
import { AppAround } from '#test/drivers/frameDriver.tsx'

import { FindingsList } from './FindingsList.tsx'
import { useFindingMarks } from './useFindingMarks.tsx'

const found = (key: CheckKey, id: string) => ({ key, scope: 'sales', id, name: id })
const ended = found('check.assignmentEnded', 'Old desk')
const vacant = found('check.roleVacant', 'Help desk')
const proposal = found('check.proposal', 'Sell')
const accepted = checkMarkFor(found('check.roleVacant', 'Night desk'), { on: '2030-01-01', reason: 'Asleep' })

type Found = ReturnType<typeof found>
const sentence = ({ name }: Found) => `About ${name}`

function List({ findings, act }: { readonly findings: readonly Found[]; readonly act?: () => void }) {
  const marks = useFindingMarks(findings, { checkedOf: (finding) => ({ finding }), sentence })
  return (
    <FindingsList
      groups={groupByCheck(marks.shown, ({ key }) => key)}
      keyOf={({ id }) => id}
      sentence={sentence}
      actions={{ endAssignment: () => act, openUnit: () => [] }}
      more={marks.more}
      accepted={marks.accepted}
      empty="All is well"
    />
  )
}

const drawn = (findings: readonly Found[], act?: () => void) => (
  <AppAround options={{ models: { sales: { checkMarks: [accepted] } } }}>
    <List findings={findings} {...(act && { act })} />
  </AppAround>
)
const press = (name: RegExp | string) => userEvent.click(screen.getByRole('button', { name }))

test('a finding is read in place of the list, and once it is put right the list is back', async () => {
  const act = vi.fn<() => void>()
  const { rerender } = render(drawn([proposal, vacant, ended], act))
  expect(screen.queryByRole('button', { name: /To review/ })).not.toBeNull()
  expect(screen.queryByText('About Sell')).toBeNull()

  await press(/To fix/)
  await press('About Old desk')
  expect(screen.queryByRole('button', { name: /Mark as intended/ })).toBeNull()
  await press('End the assignment')
  expect(act).toHaveBeenCalledOnce()

  rerender(drawn([proposal, vacant], act))
  rerender(drawn([proposal, vacant, ended], act))
  expect(screen.queryByRole('button', { name: 'End the assignment' })).toBeNull()
  await press(/To review/)
  await press('About Help desk')
  await press(/Mark as intended/)
  expect(screen.getByRole('textbox')).toBe(document.activeElement)
})

test('what was accepted stands apart, with its day and reason', async () => {
  render(drawn([found('check.roleVacant', 'Night desk')]))
  expect(screen.queryByText('All is well')).not.toBeNull()
  await press(/^Marked as intended/)
  expect(screen.queryByText(/Asleep.*1 Jan 2030/)).not.toBeNull()
  expect(screen.queryByRole('button', { name: /Take back/ })).not.toBeNull()
})

test('in an open scope its own marks count as they stand now', async () => {
  const session = { model: { checkMarks: [] } } as unknown as ModelSession
  const frame = { session: { scope: 'sales' } as OpenSession }
  render(
    <AppAround options={{ frame, models: { sales: { checkMarks: [accepted] } } }}>
      <ScopeSessionContext value={session}>
        <List findings={[found('check.roleVacant', 'Night desk')]} />
      </ScopeSessionContext>
    </AppAround>,
  )
  await press(/To review/)
  expect(screen.queryByText('About Night desk')).not.toBeNull()
})
