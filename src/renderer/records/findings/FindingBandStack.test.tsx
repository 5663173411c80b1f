import { render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test } from 'vitest'

import { indexScopes } from '#renderer/model/treeIndex/treeIndex.ts'
import { indexWithUnread } from '#renderer/model/treeIndex/unreadScopes.ts'
import type { ShellParts } from '#renderer/shell/parts/shellParts.ts'
import { AppAround, type Heard, scopeNamed } from '#test/drivers/frameDriver.tsx'
import { element } from '#test/drivers/smallRecords.ts'

import { FindingBandStack } from './FindingBandStack.tsx'

const CHECK = 'check.unrealised'

/** Two services that nothing provides, and a walk that stands on one of them or on one that has gone. */
function walkOn(id: string, { unread = [] as string[], page = 'board' } = {}): Heard {
  const heard: Heard = { places: [], commands: [] }
  const services = ['dns', 'mail'].map((name) => element(name, { kind: 'platformService' }))
  const models = [{ path: 'it', model: { elements: services as never, relations: [] } }]
  const index = indexWithUnread(indexScopes(models), unread)
  const parts = {
    findings: { treeFindings: () => new Map() },
    tree: { index, models, answered: 1, refresh() {} },
  } as unknown as Partial<ShellParts>
  const scopes = [scopeNamed('', 'Acme'), scopeNamed('it', 'IT')]
  render(
    <AppAround options={{ scopes, parts, frame: { place: { scope: 'it', page } } }} heard={heard}>
      <FindingBandStack
        walk={{ home: '', check: CHECK, id: `${CHECK}|it|${id}` }}
        others={[
          { id: 'visit', title: 'An example' },
          { id: 'agent', tone: 'agent', title: 'An agent works' },
        ]}
      />
    </AppAround>,
  )
  return heard
}

const first = () => screen.findAllByRole('status').then(([band]) => band?.textContent)
const press = async (name: string) => userEvent.click(await screen.findByRole('button', { name }))

test('the walk goes from finding to finding and back to the checks, behind what an agent does', async () => {
  const { places } = walkOn('dns')
  await press('2 more')
  await screen.findByText('1 of 2')
  expect(await first()).toContain('An agent works')
  expect(screen.queryByRole('button', { name: 'Previous' })).toBeNull()
  await press('Next')
  await press('Back to the checks')
  expect(places).toMatchObject([
    { scope: 'it', id: 'mail', finding: `${CHECK}  ${CHECK}|it|mail` },
    { scope: '', page: 'checks', id: CHECK, select: `${CHECK}|it|dns` },
  ])
})

test('once the finding is put right, the next one is offered', async () => {
  const { places } = walkOn('gone')
  await press('2 more')
  await screen.findByText('2 more like it.')
  await press('Next one')
  expect(places).toMatchObject([{ id: 'dns' }])
})

test.each([
  { what: 'a scope is not read, which may answer for it', given: { unread: ['hr'] } },
  { what: 'the checks themselves are up', given: { page: 'checks' } },
])('nothing is said of the finding while $what', async ({ given }) => {
  walkOn('gone', given)
  await press('1 more')
  expect(screen.queryByRole('button', { name: 'Back to the checks' })).toBeNull()
})
