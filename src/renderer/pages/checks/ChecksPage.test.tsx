import { render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test } from 'vitest'

import { DraftQuestion } from '#renderer/kit/dialogs/DraftQuestion.tsx'
import { indexScopes } from '#renderer/model/treeIndex/treeIndex.ts'
import { indexWithUnread } from '#renderer/model/treeIndex/unreadScopes.ts'
import type { ShellParts } from '#renderer/shell/parts/shellParts.ts'
import { AppAround, scopeNamed } from '#test/drivers/frameDriver.tsx'
import { element } from '#test/drivers/smallRecords.ts'

import { ChecksPage } from './ChecksPage.tsx'

/** Two applications without an owner; another scope may be there and not read. */
async function openChecks(id: string, unread: readonly string[] = []) {
  const models = [
    { path: 'it', model: { elements: [element('crm'), element('erp')] as never, relations: [] } },
  ]
  const parts = {
    findings: { treeFindings: () => new Map() },
    tree: { index: indexWithUnread(indexScopes(models), unread), models, answered: 1, refresh() {} },
  } as unknown as Partial<ShellParts>
  const scopes = [scopeNamed('', 'Acme'), scopeNamed('it', 'IT'), scopeNamed('hr', 'People and pay')]
  render(
    <AppAround options={{ scopes, parts, frame: { place: { scope: '', page: 'checks', id } } }}>
      <ChecksPage />
      <DraftQuestion />
    </AppAround>,
  )
  await screen.findAllByRole('row')
}
const row = (name: RegExp | string) => screen.getByRole('row', { name })

test('where a scope is not read, a check that needs it says so and shows no figure', async () => {
  await openChecks('check.dangling', ['hr'])
  expect(screen.queryByText(/People and pay/)).not.toBeNull()
  expect(row(/Copy without a definition/).textContent).not.toMatch(/\d/)
})

test('what has to be put right cannot be accepted', async () => {
  await openChecks('check.conflict')
  expect(screen.getAllByRole('tab')).toHaveLength(1)
})

test('a reason that is typed outlives another finding, and another check asks before it goes', async () => {
  await openChecks('check.applicationUnowned')
  await userEvent.click(row(/crm/))
  await userEvent.click(screen.getByRole('button', { name: 'Mark as intended' }))
  await userEvent.type(screen.getByRole('textbox', { name: 'Reason' }), 'Not ours')

  await userEvent.click(row(/erp/))
  expect(screen.queryByRole('textbox', { name: 'Reason' })).toBeNull()
  await userEvent.click(row(/Nothing found/))
  await userEvent.click(row(/Defined in two scopes/))
  await userEvent.click(screen.getByRole('button', { name: 'Keep writing' }))
  await userEvent.click(screen.getByRole('button', { name: 'Mark as intended' }))
  expect(screen.queryByDisplayValue('Not ours')).not.toBeNull()
})
