/*
 * Drives the layout hooks through a real editor and checks what reaches the session, the screen
 * and the person. A small probe component calls the hook on each draw and exposes its newest
 * answer, so tests press the same handlers as the toolbar would, then read boards, history and
 * messages. Several tests start a pass without awaiting it and change something before it lands;
 * the order of those lines is what they test. The message mock is shared by all tests and is reset
 * before each.
 */
import { waitFor } from '@testing-library/react'
import { ReactFlowProvider } from '@xyflow/react'
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'

import { BOARD_TIDY_DEFAULTS, DEFAULT_TIDY_OPTIONS } from '#renderer/model/boards/tidyOptions.ts'
import { agentRun } from '#renderer/model/history/agentRun.ts'
import { routeFor } from '#renderer/model/kinds/boardRoutes.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { element, flow, landscape } from '#test/drivers/openBoard.ts'
import { openEditor } from '#test/drivers/openEditor.tsx'

import { viewportMemory } from '../canvas/viewportMemory.ts'
import type { EditorState } from '../editor/useEditorState.ts'
import { cancelElkLayout } from '../layout/layoutEngine.ts'
import { MAX_TIDY_NODES } from '../layout/layoutRefused.ts'
import { routeDiagramEdges } from '../routing/boardRouting.ts'
import { useLayoutActions } from './useLayoutActions.ts'

const ids = ['crm', 'shop', 'mail']
const members = ids.map((id) => ({ id }))
const placed = landscape('board', {
  members,
  geometry: {
    nodes: [
      { id: 'crm', x: 300, y: 200 },
      { id: 'shop', x: 1100, y: 200 },
      { id: 'mail', x: 700, y: 600 },
    ],
  },
})
/**
 * Puts mail on the same row as crm (x 300) and shop (x 1100), so the straight line between them is
 * blocked and needs waypoints.
 */
const inBetween = [{ id: 'mail', x: 700, y: 200 }]
/**
 * Has members but no places, and the flag that asks for a first layout.
 */
const awaiting = landscape('new', { members, geometry: { nodes: [], needsLayout: true } })

const told = vi.fn<(message: string) => void>()
beforeEach(() => {
  told.mockReset()
  // Reported failures also go to the console, which would otherwise fill the test output.
  vi.spyOn(console, 'error').mockReturnValue()
})

async function openLayouts(
  boards: readonly StoredDiagram[],
  { lines = [flow('line', 'crm', 'shop')], readOnly = false, elements = ids } = {},
) {
  // Filled while the probe draws: the first answer stays as it was, the other is replaced at each
  // draw.
  const drawn: Partial<Record<'first' | 'layouts', ReturnType<typeof useLayoutActions>>> = {}
  const viewports = viewportMemory()
  /** How many cards had a place, each time that the screen was drawn. */
  const placesDrawn: unknown[] = []

  function Layouts({ editor }: { editor: EditorState }) {
    const { model, activeDiagramId } = useScopeSession()
    drawn.layouts = useLayoutActions({
      state: editor,
      diagram: model.diagrams.find(({ id }) => id === activeDiagramId),
      readOnly,
      tidyOptions: BOARD_TIDY_DEFAULTS,
      groupTidyOptions: DEFAULT_TIDY_OPTIONS,
      viewports,
      // Passes on the message alone. The hook also hands over a severity, which would break the
      // assertions that compare the exact arguments.
      notify: (message) => told(message),
    })
    // Keeps the state from before any effect has run, which a later read could no longer show.
    drawn.first ??= drawn.layouts
    placesDrawn.push(drawn.layouts.shown?.geometry?.nodes.length)
    return null
  }

  const open = await openEditor({
    model: {
      elements: elements.map((id) => element(id, 'application')),
      relations: lines,
      diagrams: [...boards, landscape('other')],
    },
    readOnly,
    board: boards[0]!.id,
    children: (editor) => (
      <ReactFlowProvider>
        <Layouts editor={editor} />
      </ReactFlowProvider>
    ),
  })
  return {
    ...open,
    viewports,
    placesDrawn,
    // A getter, because the spread above copies the editor once and a test would go on reading
    // that old state.
    get editor() {
      return open.editor
    },
    get layouts() {
      return drawn.layouts!
    },
    firstLayouts: drawn.first,
    act: open.act,
    board: (id = 'board') => open.scope.session.model.diagrams.find((each) => each.id === id)!,
    steps: () => open.scope.session.history().length,
  }
}

// The first call marks itself as running before it first waits, so the second, made in the same
// tick, returns at once without a step.
test('a tidy pressed twice is one step', async () => {
  const open = await openLayouts([placed])
  await open.act(() => Promise.all([open.layouts.handleTidy(), open.layouts.handleTidy()]))
  expect(open.board().geometry!.nodes).not.toEqual(placed.geometry!.nodes)
  expect([open.steps(), open.layouts.busy]).toEqual([1, undefined])
  open.scope.undo()
  expect(open.board().geometry!.nodes).toEqual(placed.geometry!.nodes)
  expect(told).not.toHaveBeenCalled()
})

test('a tidy that ends after another board was opened stays on its own, and a closed editor writes nothing', async () => {
  const open = await openLayouts([placed])
  // A remembered viewport for the board, so that its removal can be seen below.
  open.viewports.keep('board', { x: 1, y: 2, zoom: 1 })
  // Not awaited: the run takes hold of its board here, and the other one is opened before the
  // answer lands.
  const tidied = open.layouts.handleTidy()
  await open.openBoard('other')
  await open.act(() => tidied)
  expect(open.board('other').geometry).toEqual({ nodes: [] })
  expect(open.board().geometry!.canvas).toBeDefined()
  // The cards have moved while the board was out of sight, so its old viewport is dropped instead
  // of being framed.
  expect(open.viewports.recall('board')).toBeUndefined()

  const { session } = open.scope
  // The catch is attached at once, as the rejection may come while leaving is still awaited and
  // would then count as unhandled.
  const late = open.layouts.handleTidy().catch((cause: unknown) => cause)
  await open.scope.leave()
  expect(await late).toMatchObject({ reason: 'cancelled' })
  // The one step is the first tidy; the late one added nothing.
  expect(session.history()).toHaveLength(1)
})

test('a board with too many cards is told of and stays, and a cancelled tidy says nothing', async () => {
  // One card more than the limit, the smallest board that is refused.
  const elements = Array.from({ length: MAX_TIDY_NODES + 1 }, (_, i) => `app ${i}`)
  const large = landscape('large', { members: elements.map((id) => ({ id })) })
  const open = await openLayouts([large, placed], { elements: [...elements, ...ids] })
  // The handler tells the person and then still rejects, so a caller has to deal with both.
  await open.act(() => expect(open.layouts.handleTidy()).rejects.toMatchObject({ reason: 'tooLarge' }))
  expect(told).toHaveBeenCalledExactlyOnceWith(
    `This board has ${MAX_TIDY_NODES + 1} cards. At most ${MAX_TIDY_NODES} can be tidied at once.`,
  )

  await open.openBoard('board')
  await open.act(async () => {
    const held = open.layouts.handleTidy()
    cancelElkLayout()
    await expect(held).rejects.toMatchObject({ reason: 'cancelled' })
    // The signal is aborted before the call, so the run has to end as cancelled however quickly
    // the routing is done.
    const signal = AbortSignal.abort()
    await expect(open.layouts.handleRouteEdges({ signal })).rejects.toMatchObject({ reason: 'cancelled' })
  })
  // Still the one message about the size: neither cancellation added another.
  expect(told).toHaveBeenCalledOnce()
  expect([open.steps(), open.layouts.busy]).toEqual([0, undefined])
})

test('a board that nobody has laid out is laid out once for whoever may write', async () => {
  const open = await openLayouts([awaiting])
  await waitFor(() => expect(open.board('new').geometry).not.toHaveProperty('needsLayout'))
  expect(open.board('new').geometry!.nodes).toHaveLength(3)
  // Matching against an array of one also proves that the layout did not run a second time.
  expect(open.scope.session.history()).toMatchObject([{ unattended: true }])
})

test('the first layout of a board on which an agent works is the agent’s to take back', async () => {
  const open = await openLayouts([placed, awaiting])
  const { session } = open.scope
  const change = {
    type: 'diagram.update',
    id: 'new',
    patch: { colourBy: 'platform' },
    origin: 'agent',
  } as const
  // Makes the agent's step the newest in the history, which is what the layout looks at when it
  // lands.
  await open.act(() => session.dispatch(change))
  await open.openBoard('new')
  await waitFor(() => expect(open.steps()).toBe(2))
  expect(agentRun(session.history()).steps).toHaveLength(2)
})

// The history is looked at when the layout lands, not when it begins. The rename of shop comes in
// between and has no agent origin, so the layout is not marked as the agent's either.
test('what is laid out unasked is not the agent’s once a person has gone on meanwhile', async () => {
  const open = await openLayouts([placed])
  const { session } = open.scope
  const rename = (id: string) => ({ type: 'element.update', id, patch: { name: `New ${id}` } })
  await open.act(() => session.dispatch({ ...rename('crm'), origin: 'agent' }))
  await open.act(async () => {
    // Left running on purpose, so that the rename on the next line is dispatched before the result
    // is applied.
    const laidOut = open.layouts.handleTidy(undefined, true, { unattended: true })
    session.dispatch(rename('shop'))
    await laidOut
  })
  // The agent's rename, the person's rename and the layout.
  expect(open.steps()).toBe(3)
  expect(agentRun(session.history()).steps).toEqual([])
})

test('a reader sees it laid out, also while it changes, and nothing is written', async () => {
  const open = await openLayouts([awaiting], { readOnly: true })
  // At the first draw nothing is held yet, so the stored board is shown and reading is reported.
  expect(open.firstLayouts).toMatchObject({ reading: true, shown: awaiting })
  await waitFor(() => expect(open.layouts.reading).toBe(false))
  // Forgets the draws from before the first layout, which had no places. From here on a single
  // draw without all three cards would add another value to the set.
  open.placesDrawn.length = 0
  await open.scope.elsewhere({ type: 'diagram.update', id: 'new', patch: { colourBy: 'platform' } })
  await open.scope.act(() => open.scope.document.putBack())
  await waitFor(() => expect(open.layouts).toMatchObject({ reading: false, shown: { colourBy: 'platform' } }))
  expect(new Set(open.placesDrawn)).toEqual(new Set([3]))
  // The places exist only in what is shown; the stored board still waits for its layout.
  expect(open.board('new').geometry).toMatchObject({ nodes: [], needsLayout: true })
  expect([open.steps(), open.editor.commitToken]).toEqual([0, ''])
})

const automatic = { ...placed, autoRoute: true }
/**
 * Counts zero both for a line without a route and for a route without waypoints.
 */
const waypoints = (board: StoredDiagram) => routeFor(board, 'line')?.waypoints.length ?? 0

test('with automatic routing lines follow a moved card in its own step', async () => {
  const open = await openLayouts([automatic])
  await open.act(({ actions }) => actions.movePlacements(inBetween))
  await waitFor(() => expect(waypoints(open.board())).toBeGreaterThan(0))
  // The routing joins the step of the move, so a single undo takes back both.
  expect(open.steps()).toBe(1)
  open.scope.undo()
  expect([waypoints(open.board()), open.board().geometry!.nodes]).toEqual([0, placed.geometry!.nodes])
})

// The move happens after the tidy has taken its board but before its answer is applied. The place
// given by hand has to survive that answer, and the two make separate steps.
test('a card moved while a tidy runs stays where it was put, and lines are led anew', async () => {
  const open = await openLayouts([automatic])
  const tidied = open.layouts.handleTidy()
  await open.act(({ actions }) => actions.movePlacements(inBetween))
  await open.act(() => tidied)
  expect(open.board().geometry!.nodes).toContainEqual(inBetween[0])
  expect([open.steps(), open.editor.geometryVersion]).toEqual([2, 2])
})

test('an undo is not followed by the routing of what it took back', async () => {
  const open = await openLayouts([automatic])
  // Only these two are faked, so the delay before routing can be skipped while promises go on as
  // usual.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  // Gives back the real timers even when an assertion fails before the line that does so.
  onTestFinished(() => void vi.useRealTimers())
  await open.act(({ actions }) => actions.movePlacements(inBetween))
  vi.runAllTimers()
  vi.useRealTimers()
  // By now the delay is over and the routing has begun, so clearing the timer would not be enough:
  // its answer has to be thrown away.
  open.scope.undo()
  // Lines are led in turn: with these, any that were asked for before are there too.
  await open.act(() =>
    routeDiagramEdges({ model: open.scope.session.model, diagram: { ...open.board(), id: 'other' } }),
  )
  expect(waypoints(open.board())).toBe(0)
  // Any step written after the undo would have emptied redo.
  expect(open.scope.session.canRedo).toBe(true)
})

test('automatic routing turns itself off where there are too many lines, and says so once', async () => {
  // One line more than the 300 that are routed at once.
  const lines = Array.from({ length: 301 }, (_, i) => flow(`line ${i}`, 'crm', 'shop'))
  const open = await openLayouts([automatic], { lines })
  await open.act(({ actions }) => actions.movePlacements(inBetween))
  await waitFor(() => expect(open.layouts.autoRoute).toBe(false))
  expect(told).toHaveBeenCalledExactlyOnceWith(
    '301 lines could not be routed around the cards. At most 300 can be at once.',
  )
  // The note outlasts the switch being turned off, and goes when the person uses the switch again.
  expect(open.layouts.autoRouteNote).toBeDefined()
  await open.act(() => open.layouts.handleToggleAutoRoute())
  expect(open.layouts.autoRouteNote).toBeUndefined()
})

test('a line drawn by hand keeps its way until it is reset or asked for by name', async () => {
  const byHand = { waypoints: [{ x: 700, y: 900 }], source: 'manual' }
  const open = await openLayouts([placed])
  await open.act(({ actions }) =>
    actions.setEdgeRoute('line', byHand.waypoints as { x: number; y: number }[]),
  )
  // Routing the whole board goes around lines drawn by hand.
  await open.act(() => open.layouts.handleRouteEdges())
  expect(routeFor(open.board(), 'line')).toMatchObject(byHand)

  // Naming the line gives up its manual route; the undo below brings that back for the second
  // half.
  await open.act(() => open.layouts.handleRouteLines(['line']))
  expect(routeFor(open.board(), 'line')?.source).not.toBe('manual')
  open.scope.undo()

  await open.act(() => open.layouts.handleSetRouteSides('line', { sourceSide: 'top' }))
  // Taken after the side was set, so the difference counts the reset alone, which must be one
  // step.
  const before = open.steps()
  await open.act(() => open.layouts.handleResetRoute('line'))
  expect(routeFor(open.board(), 'line')?.source).not.toBe('manual')
  expect(open.steps()).toBe(before + 1)
  open.scope.undo()
  // Undoing the reset restores the waypoints and the chosen side together.
  expect(routeFor(open.board(), 'line')).toMatchObject({ ...byHand, sourceSide: 'top' })
})
