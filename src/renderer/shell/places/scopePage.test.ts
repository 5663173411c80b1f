/*
 * Checks where a scope lands for the page it is asked for, and which pages may open while it holds
 * nothing. The cases share one model in which the active board draws no element, so a landing on
 * another board shows up as a changed active diagram.
 */
import { expect, test } from 'vitest'

import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'

import { opensOnNothing, pageLanding, type PageLanding, type ScopePage } from './scopePage.ts'

const board = (id: string, members: string[], asOf?: string) => ({
  id,
  kind: 'layer7' as const,
  name: id,
  members: members.map((member) => ({ id: member })),
  geometry: { nodes: [] },
  ...(asOf && { asOf }),
})

const element = (id: string, retired?: string) => ({
  id,
  kind: 'application' as const,
  name: id,
  lifecycle: 'live' as const,
  ...(retired && { lifecycleDates: { retired } }),
})

/**
 * The element old belongs to both plan and past, but it retired in 2020 and only past looks at a
 * day before that. So past is expected as the single board that draws it, and plan as the one for
 * crm.
 */
const model: StoredModel = {
  name: 'North',
  elements: [element('crm'), element('old', '2020-01-01')],
  relations: [],
  diagrams: [board('now', []), board('plan', ['crm', 'old']), board('past', ['old'], '2019-01-01')],
}

test.each<{ asked: string; page?: ScopePage; lands: PageLanding }>([
  { asked: 'nothing', lands: {} },
  {
    asked: 'its boards',
    page: { page: 'board' },
    lands: { page: { page: 'board', id: 'now' }, activeDiagramId: 'now' },
  },
  { asked: 'a kind of view that it has none of', page: { page: 'sheet' }, lands: { home: true } },
  {
    asked: 'an element that one board draws',
    page: { page: 'element', id: 'crm' },
    lands: { page: { page: 'element', id: 'crm' }, activeDiagramId: 'plan' },
  },
  {
    asked: 'an element that only a board of the past still draws',
    page: { page: 'element', id: 'old' },
    lands: { page: { page: 'element', id: 'old' }, activeDiagramId: 'past' },
  },
  {
    asked: 'an element that no board draws',
    page: { page: 'element', id: 'new' },
    lands: { page: { page: 'element', id: 'new' } },
  },
])('a scope asked for $asked', ({ page, lands }) => {
  expect(pageLanding({ model, activeDiagramId: 'now' }, page)).toEqual(lands)
})

test('an empty scope opens only on pages that have something to show', () => {
  // With no diagrams and no page asked for, there is nothing to land on but the home.
  expect(pageLanding({ model: { ...model, diagrams: [] }, activeDiagramId: '' }, undefined)).toEqual({
    home: true,
  })
  const opens = [{ page: 'roadmap' }, { page: 'decisions' }, { page: 'decisions', id: 'd1' }, undefined]
  // Decisions open as a list even when empty, but a single decision, d1, cannot be there yet.
  expect(opens.map(opensOnNothing)).toEqual([true, true, false, false])
})
