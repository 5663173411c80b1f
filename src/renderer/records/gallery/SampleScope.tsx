import { type ReactNode, useMemo } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { Citation } from '#renderer/model/kinds/citation.ts'
import type { Comment } from '#renderer/model/kinds/comment.ts'
import type { Principle } from '#renderer/model/kinds/principle.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { personNames } from '#renderer/model/people/personNames.ts'
import type { RegisterEntry } from '#renderer/model/people/registerEntry.ts'
import { bareScope } from '#renderer/model/scopes/scopeSummary.ts'
import { scopeTree } from '#renderer/model/treeIndex/scopeTree.ts'
import { indexScopes } from '#renderer/model/treeIndex/treeIndex.ts'
import { useModelSession } from '#renderer/session/modelSession/useModelSession.ts'
import { ScopeSessionContext } from '#renderer/session/useScopeSession.ts'
import type { ShellParts } from '#renderer/shell/parts/shellParts.ts'
import { PartsContext } from '#renderer/shell/parts/useParts.ts'
import { PersonNamesProvider } from '#renderer/shell/people/PersonNamesProvider.tsx'
import type { PeopleRegister } from '#renderer/shell/people/usePeopleRegister.ts'
import { type OpenShell, ShellContext } from '#renderer/shell/sources/useShell.ts'

import { ScopeComments } from '../comments/ScopeComments.tsx'
import { ScopePrinciples } from '../principles/ScopePrinciples.tsx'

const SCOPE = 'customers/metering'
const ABOUT = { kind: 'decision', id: 'readings' }

const principle = (id: string, number: number, title: string, more: Partial<Principle> = {}): Principle => ({
  id,
  number,
  title,
  statement: title,
  aspects: [
    { id: `${id}-1`, number: 1, text: 'Readings go once nobody needs them', nature: 'design' },
    { id: `${id}-2`, number: 2, text: 'Say what a new store is for before it is built', nature: 'behaviour' },
  ],
  lastAspect: 2,
  groups: [],
  regime: 'flexible',
  status: 'accepted',
  ...more,
})
const citation = (id: string, aspect: number, more: Partial<Citation>): Citation => ({
  id: `c-${id}`,
  about: ABOUT,
  principle: { scope: '', id },
  aspect,
  stance: 'supports',
  on: '2026-06-01',
  ...more,
})
const comment = (id: string, person: string, at: string, body: string, more: object = {}): Comment => ({
  id,
  about: ABOUT,
  by: { person },
  at: `2026-06-${at}:00.000Z`,
  body,
  ...more,
})

const organisation: Partial<StoredModel> = {
  principles: [
    principle('facts', 1, 'One place gives out each fact'),
    principle('keep', 2, 'Keep no more than you need', { regime: 'fixed' }),
    principle('buy', 4, 'Buy what others need too, build what makes us different'),
  ],
}
const metering: StoredModel = {
  ...bareScope(SCOPE, 'Metering').model,
  decisions: [
    {
      id: 'readings',
      number: 19,
      title: 'Hourly readings stay in our own store',
      status: 'proposed',
      date: '2026-06-01',
      body: '',
      signers: [],
    },
  ],
  principles: [principle('clock', 1, 'Every meter tells the same time', { status: 'candidate' })],
  citations: [
    citation('keep', 1, {}),
    citation('buy', 2, {
      stance: 'deviates',
      reason: 'Only two people know such stores. The plan trains a third before it goes live.',
    }),
    citation('gone', 1, {}),
  ],
  comments: [
    comment(
      'out',
      'teun',
      '08T09:12',
      'What happens to values of people who move out? I would like them gone with the last bill, not after two years.',
    ),
    comment(
      'sums',
      'ada',
      '08T13:40',
      'Then a disputed last bill cannot be looked into. Could we keep daily sums, and drop the hours?',
      { replyTo: 'out', edited: '2026-06-08T14:00:00.000Z' },
    ),
    comment('taken', 'koen', '09T07:40', '', { removed: { at: '2026-06-09', by: { person: 'koen' } } }),
    comment(
      'hosts',
      'koen',
      '09T07:55',
      'The database hosts can take it. The backup cannot, not at this price.',
      {
        via: 'Planner',
        from: { kind: 'decision', id: 'backup', scope: '' },
      },
    ),
  ],
}

const people = Object.entries({ ada: 'Ada Lindqvist', koen: 'Koen Stavast', teun: 'Teun Haverman' }).map(
  ([id, name]): RegisterEntry => ({ id, name, pseudonym: id, kind: 'internal', state: 'active' }),
)
const listing = scopeTree([
  { path: '', name: 'Vennmark Water', diagrams: 0, children: [] },
  { path: SCOPE, name: 'Metering', diagrams: 0, children: [] },
])
const index = indexScopes([{ path: '', model: { elements: [], relations: [], ...organisation } }])
const ignore = () => {}
const SHELL = {} as OpenShell
/** As much of them as the records of a scope ask. */
const PARTS = {
  moves: { go: ignore },
  organisation: { tree: listing },
  props: { makeId: (prefix: string) => `${prefix}-${Date.now()}` },
  todayDay: '2026-06-10',
  tree: { index },
} as unknown as ShellParts

interface SampleScopeProps {
  /** Whoever uses the app; nobody has said who. */
  readonly me?: string
  readonly readOnly?: boolean
  readonly children: ReactNode
}

/** A scope whose decision is commented and cites principles. What is changed in it is kept for as long as it is shown. */
export function SampleScope({ me, readOnly = false, children }: SampleScopeProps) {
  const { t } = useStrings()
  const session = useModelSession({
    initialProject: { ...bareScope(SCOPE, 'Metering'), model: metering },
    notify: ignore,
    s: t,
    takenInTree: () => [],
    readOnly,
  })
  const names = useMemo(() => {
    const register: Partial<PeopleRegister> = { people, ...(me && { me }), readOnly: true }
    return personNames(register as PeopleRegister, t)
  }, [me, t])
  return (
    <ShellContext value={SHELL}>
      <PartsContext value={PARTS}>
        <ScopeSessionContext value={session}>
          <PersonNamesProvider names={names}>
            <ScopeComments project={{ path: SCOPE }}>
              <ScopePrinciples scope={SCOPE}>
                <div className="gallery">{children}</div>
              </ScopePrinciples>
            </ScopeComments>
          </PersonNamesProvider>
        </ScopeSessionContext>
      </PartsContext>
    </ShellContext>
  )
}

export const DECISION = ABOUT
