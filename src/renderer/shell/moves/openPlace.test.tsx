/*
 * Runs moves from an open scope "sales" with its board on screen and checks them by two traces:
 * the calls that stubs write into a log, and what the frame store holds afterwards. The frame, the
 * drafts and the edit requests are the real ones, so the question about typed words and the single
 * use of an edit request are tested along with the move.
 */
import { expect, test, vi } from 'vitest'

import { holdDraft, endDraft } from '#renderer/kit/drafts/heldDrafts.ts'
import { answerLeave } from '#renderer/kit/drafts/leaveWithDrafts.ts'
import { fromArrays } from '#renderer/model/kinds/workingModel.ts'
import type { ScopeSnapshot } from '#renderer/model/repositories/readScopes.ts'
import type { Place } from '#shared/places/place.ts'

import { type FramePatch, frameStore } from '../frame/frameStore.ts'
import type { OpenSession } from '../parts/moves.ts'
import { screenOf } from '../places/screenOf.ts'
import { takeEditAsked } from '../requests/editRequests.ts'
import { type MovesNow, openPlace } from './openPlace.ts'

/**
 * The id has to match what the stub session gives as its active diagram: a place without a page
 * resolves to this board, which is how `{ scope: 'sales' }` ends in `show
 * {"page":"board","id":"main"}`.
 */
const BOARD = { id: 'main', name: 'Main', kind: 'layer7' as const, members: [], geometry: { nodes: [] } }
const model = { name: 'Sales', elements: [], relations: [], diagrams: [BOARD] }

/** An open scope "sales" on its board, which writes down what it is asked. */
function openScope(held: FramePatch = {}) {
  const log: string[] = []
  // Makes a stub that logs its name and then each argument as JSON. Keys that are undefined or
  // hold functions drop out, so `ask "register" {}` stands for a request with every field
  // undefined, and the trailing `{}` of `open "it"` hides the `home` callback.
  const note =
    (name: string) =>
    (...given: unknown[]) =>
      void log.push([name, ...given.map((each) => JSON.stringify(each))].join(' '))
  const frame = frameStore(held)
  const session: OpenSession = {
    scope: 'sales',
    indexed: () => fromArrays(model),
    dispatch: note('dispatch'),
    current: () => fromArrays(model),
    activeDiagramId: () => 'main',
    page: () => undefined,
    editingDrawing: () => undefined,
    show: note('show'),
    // Logs at once but resolves later, which is why "ask" lands between "save" and "tree".
    save: async () => note('save')(),
    settled: () => true,
    ancestorDecisions: () => [],
    renderer: { selected: () => undefined },
  }
  // Only path and model are filled in. The path is what makes a move to "sales" stay inside the
  // open scope.
  const project = { path: 'sales', model } as unknown as ScopeSnapshot
  const now: MovesNow = {
    frame,
    session,
    nav: { home: '', project, goHome: note('home'), openScopeAt: note('open') },
    openPreferences: note('preferences'),
    closePreferences: note('no preferences'),
    askPage: note('ask'),
    leaveOver: note('leave over'),
    lastScreen: undefined,
    bareScreen: () => screenOf(session, project, { home: '', organisationName: 'Acme' }),
    treeChanged: note('tree'),
  }
  return { log, frame, open: (to: Place, stay?: () => void) => openPlace(() => now, to, { stay }) }
}

// Each row is one branch of the move. A sheet without an id finds no view here, so the scope's
// home opens. The register comes up over the open scope after a save, while topics leaves for the
// organisation's home first.
test.each<{ to: Place; does: readonly string[]; held?: FramePatch }>([
  { to: { scope: 'sales', page: 'preferences' }, does: ['preferences'] },
  { to: { scope: 'it', page: 'activity' }, does: ['home "it"'] },
  { to: { scope: 'sales', page: 'board', id: 'main' }, held: { history: true }, does: [] },
  {
    to: { scope: 'sales' },
    does: ['leave over', 'show {"page":"board","id":"main"}'],
  },
  { to: { scope: 'sales', page: 'sheet' }, does: ['leave over', 'home "sales"'] },
  { to: { scope: 'it', page: 'roadmap' }, does: ['leave over', 'open "it" {"page":"roadmap"} {}'] },
  { to: { scope: '', page: 'register', id: 'crm' }, does: ['save', 'ask "register" {}', 'tree'] },
  { to: { scope: '', page: 'topics', id: 'x' }, does: ['home ""', 'ask "topics" {"select":"x"}'] },
])('a move from a board to $to.scope/$to.page does $does', async ({ to, does, held }) => {
  const { log, frame, open } = openScope(held)
  open(to)
  // The log is polled because "tree" is written only once the save has resolved.
  await vi.waitFor(() => expect(log).toEqual(does))
  // Matters most for the row that starts with `history` held: its log stays empty, so this is the
  // only sign that the move did something.
  expect(frame.get().history).toBeUndefined()
})

test('a move holds what its place says, and lets go of the rest but for the walk through findings', () => {
  const finding = { home: '', check: 'check.drift', id: 'crm' }
  const { frame, open } = openScope({ panel: 'work', colour: 'owner', readingOf: 'x', finding })
  open({ scope: 'sales', page: 'sheet', id: 'names', day: '2026-05-01', tab: 'poster' })
  // `toEqual` takes an undefined key as absent, so panel and colour may remain as keys without a
  // value. `readingOf` goes from "x" to "names", the id of the sheet.
  expect(frame.get()).toEqual({
    pinned: false,
    finding,
    tab: 'poster',
    tabOf: 'sheet',
    facets: { of: 'names', tab: 'poster' },
    day: '2026-05-01',
    readingOf: 'names',
  })
})

test('typed words are asked about first, and the person may stay', () => {
  const { log, open } = openScope()
  const draft = holdDraft()
  const stay = vi.fn()
  const to = { scope: 'sales', page: 'document', id: 'crm', edit: true } as const
  open(to, stay)
  answerLeave(false)
  // Staying runs the callback once and nothing of the move has begun, not even `leave over`.
  expect([log, stay.mock.calls.length]).toEqual([[], 1])

  open(to, stay)
  answerLeave(true)
  expect(log).toContain('show {"page":"document","id":"crm","edit":true}')
  // The request to edit is used up by the first take; the second finds none, so a document does
  // not open for editing twice from one move.
  expect([takeEditAsked('document', 'crm'), takeEditAsked('document', 'crm')]).toEqual([true, false])
  endDraft(draft)
})
