/*
 * Checks the principles access from the side of the screens: what holds in a scope, what may be
 * removed, and how saving, citing, deviating, grouping and merging land in the model.
 * openPrinciples mounts ScopePrinciples for “sales” around a probe that hands out the access, and
 * the tests read the session's model to see what was written. The other scopes exist only in a
 * shared index and listing, which a test can replace through `given`.
 */
import { expect, test, vi } from 'vitest'

import type { Citation } from '#renderer/model/kinds/citation.ts'
import type { Principle } from '#renderer/model/kinds/principle.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { draftOf } from '#renderer/model/principles/principleDraft.ts'
import { NOT_LISTED, scopeTree } from '#renderer/model/treeIndex/scopeTree.ts'
import { indexScopes } from '#renderer/model/treeIndex/treeIndex.ts'
import { indexWithUnread } from '#renderer/model/treeIndex/unreadScopes.ts'
import type { ShellParts } from '#renderer/shell/parts/shellParts.ts'
import { PartsContext } from '#renderer/shell/parts/useParts.ts'

import { partsAround } from '../../../../test/drivers/partsAround.ts'
import { openScope } from '../../../../test/drivers/scopeDriver.tsx'
import type { PrinciplesAccess } from './principlesAccess.ts'
import { usePrinciples } from './principlesContext.ts'
import { ScopePrinciples } from './ScopePrinciples.tsx'

/**
 * Has to be the day that partsAround gives as today, since the expected `sharpened` and
 * `acceptedOn` values are compared with it.
 */
const TODAY = '2026-06-01'
const principle = (id: string, number: number, more: Partial<Principle> = {}): Principle => ({
  id,
  number,
  title: `Be ${id}`,
  statement: id,
  aspects: [{ id: 'a', number: 1, text: id, nature: 'design' }],
  lastAspect: 1,
  groups: [],
  regime: 'flexible',
  status: 'accepted',
  ...more,
})
/**
 * The scope says where the cited principle lives, not where the citation is kept:
 * `citation('far')` is stored in topics/care and points at sales.
 */
const citation = (id: string, scope = 'sales'): Citation => ({
  id: `c-${id}`,
  about: { kind: 'element', id: 'crm' },
  principle: { scope, id },
  stance: 'supports',
  on: TODAY,
})
const summary = { diagrams: 0, children: [] }
const listing = scopeTree([
  { ...summary, path: '', name: 'Vennmark' },
  { ...summary, path: 'sales', name: 'Sales' },
  {
    ...summary,
    path: 'topics/care',
    name: 'Care',
    kind: 'topic',
    relevantTo: [{ path: 'sales' }, { path: '' }],
  },
])
const at = (path: string, model: Partial<StoredModel>) => ({
  path,
  model: { elements: [], relations: [], ...model },
})
/**
 * Sales is absent, as the access reads the open scope from its session. “open” is stored before
 * “safe”, yet the first test expects number 1 before number 2; inForce doesn't sort, so that order
 * comes from the index.
 */
const index = indexScopes([
  at('', { principles: [principle('open', 2), principle('safe', 1, { regime: 'fixed' })] }),
  at('topics/care', { principles: [principle('kind', 1)], citations: [citation('far')] }),
])

/** The principles as the screens of the scope “sales” have them. */
async function openPrinciples(given: Parameters<typeof partsAround>[0] = {}) {
  let access: PrinciplesAccess | undefined
  function Screen() {
    access = usePrinciples()
    return null
  }
  const go = vi.fn<ShellParts['moves']['go']>()
  // “near” is cited here, “far” by the topic and “free” by nobody. “gone” holds the highest
  // number, 13, though it is absorbed, so the next new principle gets 14.
  const scope = await openScope({
    model: {
      elements: [{ id: 'crm', kind: 'application', name: 'CRM', lifecycle: 'live' }],
      principles: [
        principle('near', 12, { groups: ['g', 'h'] }),
        principle('far', 3),
        principle('free', 4),
        principle('gone', 13, { mergedInto: 'near' }),
      ],
      principleGroups: ['g', 'h'].map((id) => ({ id, name: id })),
      citations: [citation('near')],
    },
    children: (
      <PartsContext value={partsAround({ index, listing, go, ...given })}>
        <ScopePrinciples scope="sales">
          <Screen />
        </ScopePrinciples>
      </PartsContext>
    ),
  })
  const model = () => scope.session.current()
  return {
    go,
    model,
    /** Asks it as it is by then. */
    ask: <Answer,>(does: (now: PrinciplesAccess) => Answer) => scope.act(() => does(access!)),
    kept: (id: string) => model().principles?.find((each) => each.id === id),
  }
}

test('the scope’s own principles hold first, then those from above and of topics', async () => {
  const { ask } = await openPrinciples()
  const found = await ask(({ inForce, sourceOf }) =>
    inForce().map(({ scope, principle: { id } }) => `${sourceOf(scope)} ${id}`),
  )
  expect(found).toEqual(['here near', 'here far', 'here free', 'above safe', 'above open', 'topic kind'])
  // An absorbed principle is left out of inForce but can still be found, so citations of it
  // resolve.
  expect(await ask(({ find }) => find({ scope: 'sales', id: 'gone' })?.principle.number)).toBe(13)
})

// Removal needs an empty unread list before citations are weighed at all. The unread “it” blocks
// “free”, and so does a tree that isn't listed yet, where the unread list holds the root.
test.each([
  { id: 'near', what: 'cited here', goes: false },
  { id: 'far', what: 'cited in another scope', goes: false },
  { id: 'free', what: 'cited nowhere', goes: true },
  {
    id: 'free',
    what: 'while a scope would not read',
    given: { index: indexWithUnread(index, ['it']) },
    goes: false,
  },
  { id: 'free', what: 'before the scopes are listed', given: { listing: NOT_LISTED }, goes: false },
])('a principle $what is removed: $goes', async ({ id, given, goes }) => {
  const { ask, kept } = await openPrinciples(given)
  expect(await ask(({ remove }) => remove(id))).toBe(goes)
  expect(kept(id) === undefined).toBe(goes)
})

test('a principle is saved with its new groups, and what others changed meanwhile stays', async () => {
  const { ask, kept, model } = await openPrinciples()
  const draft = { ...draftOf(), title: 'Say it', statement: 'x', newGroups: ['Words'] }
  const written = { ...draft, aspects: principle('x', 1).aspects, lastAspect: 1 }
  // withNewGroups draws its id before the principle does, hence pg1 and then pr2.
  expect(await ask(({ save }) => save(written))).toEqual({ id: 'pr2' })
  expect(kept('pr2')).toMatchObject({ number: 14, groups: ['pg1'] })
  expect(model().principleGroups).toHaveLength(3)

  // Taken before the relation is added: save patches just what the draft changes of this older
  // copy, so the relation survives.
  const held = kept('free')!
  await ask(({ relate }) => relate('free', { kind: 'refines', to: { scope: '', id: 'open' } }))
  const changed = { ...draftOf(held), statement: 'Freer' }
  // An accepted principle doesn't take a new statement without a note; the same call with
  // “Clearer” lands.
  expect(await ask(({ save }) => save(changed, held))).toHaveProperty('refused')
  expect(await ask(({ save }) => save(changed, held, 'Clearer'))).toEqual({ id: 'free' })
  expect(kept('free')).toMatchObject({
    statement: 'Freer',
    relations: [{ kind: 'refines' }],
    sharpened: [{ on: TODAY, note: 'Clearer' }],
  })
})

test('a record cites by the rules, and an element deviates by a decision', async () => {
  const { ask, go, model } = await openPrinciples()
  const about = { kind: 'element', id: 'crm' }
  const cite = (id: string, scope = '') =>
    ask((now) => now.cite({ about, principle: { scope, id }, stance: 'supports' }))
  // Undefined means that the citation landed. An absorbed principle and one that isn't found get
  // the same refusal.
  expect([await cite('open'), await cite('gone', 'sales'), await cite('nobody')]).toEqual([
    undefined,
    'principleRetired',
    'principleRetired',
  ])

  const deviate = (id: string) => ask((now) => now.deviate('crm', { scope: '', id }, 1, ' Too dear '))
  expect(await deviate('safe')).toEqual({ refused: 'principleFixed' })
  const answer = await deviate('open')
  const [decision] = model().decisions ?? []
  expect(answer).toEqual({ decision: decision?.id })
  expect(decision).toMatchObject({ subjectId: 'crm', title: 'CRM deviates from PR-0002 Be open' })
  // The last one, as c-near and the support of “open” come before it. The reason has lost its
  // outer blanks.
  expect(model().citations?.at(-1)).toMatchObject({ stance: 'deviates', aspect: 1, reason: 'Too dear' })
  // “near” is missing although crm itself cites it; “open” is cited by the new decision about crm.
  expect(await ask(({ citedNearby }) => citedNearby(about))).toEqual([{ scope: '', id: 'open' }])
  expect(go).not.toHaveBeenCalled()
})

test('principles leave a group that goes, take their day once, and merge into one', async () => {
  const { ask, kept } = await openPrinciples()
  await ask(({ setGroups }) => setGroups([{ id: 'h', name: 'Habits' }]))
  expect(kept('near')?.groups).toEqual(['h'])

  await ask(({ setStatus }) => setStatus('free', 'retired'))
  await ask(({ setStatus }) => setStatus('free', 'accepted'))
  expect(kept('free')).toMatchObject({ status: 'accepted', acceptedOn: TODAY })

  // One aspect of its own and one from each absorbed principle make three. “far” stays in the
  // model, marked, and can't be merged a second time.
  expect(await ask(({ merge }) => merge('near', ['free', 'far']))).toBe(true)
  expect([kept('near')?.aspects.length, kept('far')?.mergedInto]).toEqual([3, 'near'])
  expect(await ask(({ merge }) => merge('near', ['far']))).toBe(false)
})
