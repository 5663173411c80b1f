import { render, screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'

import type { Screen } from '#shared/places/screen.ts'
import { type ProgressAnswer, progressIn } from '#shared/protocol/progressAnswer.ts'
import { translator } from '#shared/words/translate.ts'

import type { HostedPage } from '../../source/hostedPage.ts'
import { registerHostedStrings } from '../../words/hostedWords.ts'
import { registerLearningStrings } from '../../words/learning.ts'
import { CHECKS } from '../paths/checks.ts'
import { ELEMENTS } from '../paths/elements.ts'
import type { Opening } from '../paths/learningPath.ts'
import { registerStepStrings } from '../paths/pathWords.ts'
import { wallOf } from './badgeWall.ts'
import { onPage, resolveOpening } from './openings.ts'
import type { ProgressClient } from './progressClient.ts'
import { ProgressPanel } from './ProgressPanel.tsx'
import { ProgressToast, toastSays } from './ProgressToast.tsx'
import { runningOf, stepWords } from './runningStep.ts'

registerHostedStrings()
registerLearningStrings()
registerStepStrings()
const s = translator('en')

const answer = (said: object): ProgressAnswer => progressIn({ counted: true, ...said })!
/**
 * By default the technology path is open with its first four steps done; whatever a test passes in
 * replaces those fields.
 */
const walked = (where: object) =>
  answer({ paths: [{ path: 'technology', state: 'open', done: [0, 1, 2, 3], ...where }] })

test('a path sums up once it is finished, or where steps were skipped', () => {
  // Step 1 is the first gap in [0, 2], so it runs although a later step is done.
  expect(runningOf(walked({ done: [0, 2] }))).toMatchObject({ index: 1, step: { kind: 'show' } })
  // The same four steps lead to the recap in the lines below, but with neither finished nor
  // skipped set it is held back until the server confirms the end.
  expect(runningOf(walked({}))).toBeUndefined()
  expect(runningOf(walked({ skipped: [3] }))?.step.kind).toBe('recap')
  expect(runningOf(walked({ finished: 5 }))?.step.kind).toBe('recap')
  expect(runningOf(walked({ state: 'paused', done: [] }))).toBeUndefined()
})

test('a step that had to open something else says what to do there', () => {
  // Only the flag differs between the two calls: when it is true, the step's alt words take the
  // place of its act words.
  const running = { path: ELEMENTS, index: 1, step: ELEMENTS.steps[1]! }
  expect(stepWords(running, false, s).act).toBe('Open it from the views.')
  expect(stepWords(running, true, s).act).toBe('Press “New view” and make a landscape.')
})

/**
 * The path 'sales' puts this board below the organisation, whose own path is empty; the cases with
 * 'below' and 'organisation' rest on that difference.
 */
const board = { path: 'sales', name: 'Sales', view: { id: 'v1', name: 'Today', kind: 'layer7' } }
const organisation = { path: '', name: 'Vennmark' }

test.each<[string, Screen, Parameters<typeof onPage>[1], Parameters<typeof onPage>[2], boolean]>([
  ['a board', { open: board }, 'board', 'below', true],
  [
    'a board under a page',
    { open: board, home: organisation, page: { page: 'checks' } },
    'board',
    undefined,
    false,
  ],
  [
    'a page over a board',
    { open: board, home: organisation, page: { page: 'checks' } },
    'checks',
    'organisation',
    true,
  ],
  ['a home', { home: organisation }, 'home', 'below', false],
  [
    'the services',
    { home: organisation, page: { page: 'register', tab: 'services' } },
    'technologyRegister',
    undefined,
    true,
  ],
])('a step knows where the person has arrived: %s', (_, shown, page, at, isThere) => {
  expect(onPage(shown, page, at)).toBe(isThere)
})

const finding = CHECKS.steps[4]!.opens
/**
 * It asks for a view as well as a selection and has no else, so a subject without a view leads
 * nowhere.
 */
const drawn: Opening = { at: 'element', page: 'board', id: 'view', select: true }

// In the last case 'constructor' is a name that a plain object inherits. Subjects are looked up in
// a Map, so it finds nothing there.
test.each<[string, Opening, object, unknown]>([
  [
    'the record',
    drawn,
    { element: { scope: 'sales', view: 'v1', id: 'e1' } },
    { scope: 'sales', page: 'board', id: 'v1', select: 'e1' },
  ],
  ['nothing without its view', drawn, { element: { scope: 'sales', id: 'e1' } }, undefined],
  [
    'its own page',
    finding,
    { finding: { scope: '', page: 'document', id: 'e1' } },
    { scope: '', page: 'document', id: 'e1' },
  ],
  ['what stands in for it', finding, { finding: { scope: '', id: 'e1' } }, { scope: '', page: 'home' }],
  ['nothing that a record has by nature', { at: 'constructor' }, {}, undefined],
])('an opening leads to %s', (_, opening, subjects, to) => {
  // Going through progressIn turns the plain subjects into the Map that resolveOpening expects.
  const where = answer({ paths: [{ path: 'checks', done: [], subjects }] }).paths[0]
  expect(resolveOpening(opening, { home: organisation }, where?.subjects)?.to).toEqual(to)
})

test('the wall has a badge for every path that the person knows, and the newest first', () => {
  const badges = [
    { badge: 'path.checks', at: 5 },
    { badge: 'firstFix', at: 9 },
    { badge: 'decided', at: 9 },
    { badge: 'path.unheardOf', at: 7 },
  ]
  // Wayfinding is offered and checks is known from its badge, so both get a place, offered paths
  // first. The unheard-of path is in no list of this app and is dropped.
  const wall = wallOf(answer({ badges, paths: [{ path: 'wayfinding', done: [] }] }), s)
  expect(wall.families.at(-1)?.badges.map(({ key }) => key)).toEqual(['path.wayfinding', 'path.checks'])
  // Both badges at 9 come before the one at 5, and the tie between them is settled by key.
  expect(wall.latest.map(({ key }) => key)).toEqual(['decided', 'firstFix', 'path.checks'])
  // Two of the 25 are the paths above; the other 23 come from FAMILIES, so this number changes
  // with that list.
  expect([wall.earned, wall.total]).toEqual([3, 25])
})

test('new badges are told until they are dismissed, but not those that the end of a path tells', async () => {
  const dismiss = vi.fn()
  // A finished path that is still open stands at its recap, so the toast leaves out
  // path.technology and has one badge to tell.
  const now = () => walked({ finished: 5 })
  const progress = { now, dismiss, toast: () => ['path.technology', 'firstFix'] }
  render(<ProgressToast progress={progress} />)
  expect(screen.getByRole('status').textContent).toBe('You have earned a badge: First fix')
  await userEvent.click(screen.getByRole('button', { name: 'Close' }))
  expect(dismiss).toHaveBeenCalledOnce()
  expect(toastSays(['unheardOf'], s)).toBeUndefined()
})

test('a badge hides neither the card of a path nor the control above it', () => {
  const standing = (y: number, height: number) =>
    vi.fn(() => ({ x: innerWidth - 320, y, width: 300, height }) as DOMRect)
  const { container } = render(
    <>
      <div data-learn-card="" />
      <div className="guide-ring" />
    </>,
  )
  const [card, ring] = container.children
  // The test DOM does no layout, so both elements are given their boxes by hand. The card reaches
  // from 216 to 16 above the bottom edge, the ring from 260 to 220.
  Object.assign(card!, { getBoundingClientRect: standing(innerHeight - 216, 200) })
  Object.assign(ring!, { getBoundingClientRect: standing(innerHeight - 260, 40) })
  const progress = { now: () => answer({}), dismiss: vi.fn(), toast: () => ['firstFix'] }
  render(<ProgressToast progress={progress} />)
  // The card first lifts the toast to 216. The ring lies within the 72 that the toast needs above
  // that, so it lifts it to 260, and the gap of 8 makes 268.
  expect(Number.parseInt(screen.getByRole('status').style.bottom)).toBeGreaterThan(260)
})

function drawnPanel() {
  const [hideScoring, signOut, close] = [vi.fn(), vi.fn(), vi.fn()]
  const progress = { now: () => answer({}), failed: () => false, hideScoring } as Partial<ProgressClient>
  const standing = { asked: true, who: { name: 'Ada', role: 'viewer' } }
  const inside = { progress, signedIn: { standing: () => standing } }
  const page = {
    current: { connected: () => inside },
    moved: { add: () => () => {} },
    personEntries: () => [{ label: 'Sign out', onSelect: signOut }],
  } as unknown as HostedPage
  render(<ProgressPanel page={page} open={vi.fn()} close={close} />)
  return { hideScoring, signOut, close }
}

test('hiding points is seen in the panel itself, which stays; what leads elsewhere closes it', async () => {
  const { hideScoring, signOut, close } = drawnPanel()
  await userEvent.click(screen.getByRole('menuitem', { name: 'Hide points and badges' }))
  // The one call with true shows that hiding was asked for, and the empty list that the panel was
  // not closed.
  expect([hideScoring.mock.calls, close.mock.calls]).toEqual([[[true]], []])
  await userEvent.click(screen.getByRole('menuitem', { name: 'Sign out' }))
  expect([signOut.mock.calls.length, close.mock.calls.length]).toEqual([1, 1])
})

test('the arrow keys lead back into the panel once its words were pressed', async () => {
  drawnPanel()
  // The heading is no menu item, so pressing it takes the focus off the entries; the arrow key
  // then has to find its way back to the last one.
  await userEvent.click(screen.getByRole('heading', { name: 'Ada' }))
  await userEvent.keyboard('{ArrowUp}')
  expect(document.activeElement?.textContent).toBe('Sign out')
})
