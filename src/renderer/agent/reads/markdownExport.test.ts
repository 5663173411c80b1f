/*
 * Exports one small scope through a connected agent and compares the whole Markdown text, then
 * asks for the same scope as JSON. The records are chosen so that fallbacks, escaping and the
 * withholding of names each show in a cell.
 */
import { expect, test } from 'vitest'

import type { Decision } from '#renderer/model/kinds/decision.ts'

import { connectAgent } from '../../../../test/drivers/agentDriver.ts'
import { element, line } from '../../../../test/drivers/smallRecords.ts'

/**
 * Comes in as an ancestor's decision, so its scope cell must read group although it has no
 * subject.
 */
const above = { id: 'd', number: 9, title: 'Cloud', status: 'accepted', date: '2026-01-01', signers: [] }

/**
 * The category holds a pipe and a line break, which would split the row if left alone. Retired is
 * written before live to show that the phases set the order. Neither gone nor care-team is an
 * element here, so both fall back on their ids.
 */
const sales = {
  name: 'Sales',
  elements: [
    element('shop', {
      owner: { person: 'p0' },
      category: 'a|b\r\nc',
      lifecycleDates: { retired: '2030-01-01', live: '2020-01-01' },
    }),
    element('till', { partyId: 'care-team' }),
  ],
  relations: [line('flow', 'shop', 'gone', { isBidirectional: true })],
  diagrams: [],
}

test('an export has a table for each kind of record, and each record in one line', async () => {
  const agent = await connectAgent({
    scopes: { sales },
    people: [{ name: 'Ann' }],
    policy: { agentsSee: 'pseudonyms' },
    session: { ancestorDecisions: () => [above as unknown as Decision] },
  })
  expect(await agent.answer('project.export')).toMatchObject({
    content: [
      {
        text: `# Sales

Scope: sales

## Elements

### application

| id | name | lifecycle | dates | successor | owner | category | vendor | technology | parent |
| --- | --- | --- | --- | --- | --- | --- | --- | --- | --- |
| shop | shop | live | live 2020-01-01, retired 2030-01-01 |  | Name withheld (code0) | a\\|b c |  |  |  |
| till | till | live |  |  | care-team (care-team) |  |  |  |  |

## Connections

| id | type | from | to | label | protocol | both ways | valid from | valid until |
| --- | --- | --- | --- | --- | --- | --- | --- | --- |
| shop-gone | flow | shop (shop) | gone (gone) |  |  | yes |  |  |

## Diagrams

_None._

## Plans

_None._

## Decisions

| id | label | scope | application | title | status | date | supersedes by |
| --- | --- | --- | --- | --- | --- | --- | --- |
| d | ADR-0009 | group |  | Cloud | accepted | 2026-01-01 |  |
`,
      },
    ],
  })
  // The stored form bypasses the register, so people appear as the references that the records
  // hold, and the name Ann must not turn up.
  const asStored = await agent.call('project.export', { format: 'json' })
  expect(asStored).toMatchObject({ elements: [{ id: 'shop' }, {}], relations: [{ id: 'shop-gone' }] })
  expect(JSON.stringify(asStored)).not.toContain('Ann')
})
