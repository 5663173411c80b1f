import { fromArrays, toArrays } from '#renderer/model/kinds/workingModel.ts'
import { NOT_LISTED } from '#renderer/model/treeIndex/scopeTree.ts'
import type { ShellParts } from '#renderer/shell/parts/shellParts.ts'
import { PartsContext } from '#renderer/shell/parts/useParts.ts'
import type { ScopeSession } from '#renderer/shell/sources/scopeSession.ts'

import { hostedNotices } from '../notices/hostedNotices.ts'
import { conflictOf } from '../pending/conflict.ts'
import { pendingWork } from '../pending/pendingWork.ts'
import { SettlePanel } from '../settle/SettlePanel.tsx'
import type { HostedInside } from '../source/hostedInside.ts'
import { YourWork } from '../status/YourWork.tsx'

const AT = new Date(2035, 5, 3, 10, 41).getTime()
const element = (id: string, name: string) => ({ id, name, kind: 'application', lifecycle: 'live' }) as const
const SCOPE = fromArrays({
  name: 'Metering',
  elements: [
    {
      ...element('register', 'Meter register'),
      lifecycle: 'retiring',
      successorId: 'next',
      description: 'Every meter and where it hangs.',
    },
    element('next', 'Meter register 2'),
  ],
  relations: [],
  diagrams: [],
})
const SESSION = {
  scope: 'metering',
  indexed: () => SCOPE,
  current: () => toArrays(SCOPE),
  steps: { onChange: () => () => {} },
} as unknown as ScopeSession

const mine = (changeId: string, patch: object) => ({
  changeId,
  stepId: changeId,
  scope: 'metering',
  base: 1,
  at: AT,
  command: { type: 'element.update', id: 'register', patch },
})
const theirs = {
  scope: 'metering',
  seq: 2,
  stepId: 'theirs',
  command: { type: 'element.update', id: 'register', patch: { lifecycle: 'retiring', successorId: 'next' } },
  by: 'jonas',
  byName: 'Jonas Brede',
  at: AT - 180_000,
}

function workWithConflicts() {
  const work = pendingWork()
  const full = {
    lifecycle: 'live',
    successorId: undefined,
    description:
      'Every meter, where it hangs, who fitted it and when it must be changed. The one place that gives out meter numbers.',
  }
  const competing = [theirs]
  work.restore([
    conflictOf(mine('one', full), 'command.overlap', competing),
    conflictOf(mine('two', { lifecycle: 'planned' }), 'command.overlap', competing),
  ])
  return work
}

const ignore = () => {}
const slot = { session: SESSION, open: ignore, closePanel: ignore, copyText: async () => {} }

export function SettleByField() {
  return <SettlePanel {...slot} work={workWithConflicts()} />
}

const REFUSED = mine('four', { description: 'Every meter and where it hangs.', category: 'Core' })

export function SettleAlone() {
  const work = pendingWork()
  work.restore([conflictOf(REFUSED, 'agent.readOnly')])
  return <SettlePanel {...slot} work={work} mayWrite={false} />
}

export function SettleAgain() {
  const work = pendingWork()
  work.restore([conflictOf(REFUSED, 'agent.readOnly')])
  return <SettlePanel {...slot} work={work} />
}

export function WorkWaits() {
  const work = workWithConflicts()
  work.restore([conflictOf({ ...REFUSED, scope: 'gone' }, 'shell.scopeGone')])
  work.add(mine('three', { name: 'Register of meters' }))
  const inside: Partial<HostedInside> = {
    name: 'landscape.vennmark.example',
    work,
    notices: hostedNotices(),
    connected: () => false,
    trail: () => [],
  }
  const parts = { organisation: { tree: NOT_LISTED } } as ShellParts
  return (
    <PartsContext value={parts}>
      <YourWork {...slot} inside={inside as HostedInside} onSignIn={ignore} />
    </PartsContext>
  )
}
