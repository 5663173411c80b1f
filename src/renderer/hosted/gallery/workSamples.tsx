/*
 * Draws the panels for settling conflicts and for waiting work, from data built here. One scope,
 * one session and two makers of steps, `mine` and `theirs`, feed them all. Each sample fills its
 * own `pendingWork` before it renders, so settling something in one leaves the others as they are.
 */
import { fromArrays, toArrays } from '#renderer/model/kinds/workingModel.ts'
import { NOT_LISTED } from '#renderer/model/treeIndex/scopeTree.ts'
import type { ShellParts } from '#renderer/shell/parts/shellParts.ts'
import { PartsContext } from '#renderer/shell/parts/useParts.ts'
import type { ScopeSession } from '#renderer/shell/sources/scopeSession.ts'
import { type OpenShell, ShellContext } from '#renderer/shell/sources/useShell.ts'

import { hostedNotices } from '../notices/hostedNotices.ts'
import { conflictOf } from '../pending/conflict.ts'
import { pendingWork } from '../pending/pendingWork.ts'
import { SettlePanel } from '../settle/SettlePanel.tsx'
import type { HostedInside } from '../source/hostedInside.ts'
import { YourWork } from '../status/YourWork.tsx'

/**
 * The month counts from zero, so 5 is June. The time is local, so it reads 10:41 in whichever zone
 * this is drawn.
 */
const AT = new Date(2035, 5, 3, 10, 41).getTime()
const element = (id: string, name: string) => ({ id, name, kind: 'application', lifecycle: 'live' }) as const
/** Its picture has its one word for an address. */
function drawingOf(label: string) {
  const shape = `<mxCell id="2" value="${label}" vertex="1"><mxGeometry width="160" height="60" as="geometry"/></mxCell>`
  return { xml: `<mxGraphModel><root>${shape}</root></mxGraphModel>`, picture: label, links: [] }
}
const SHELL = {
  repositories: {
    images: {
      bytesAt: async (_scope: string, label: string) => ({
        mediaType: 'image/svg+xml',
        bytes: new TextEncoder().encode(
          `<svg xmlns="http://www.w3.org/2000/svg" width="161" height="61" viewBox="-0.5 -0.5 161 61"><rect width="160" height="60" fill="white" stroke="black"/><text x="80" y="34" text-anchor="middle" font-size="12">${label}</text></svg>`,
        ),
      }),
    },
  },
} as unknown as OpenShell
/**
 * The register already carries the lifecycle and successor that `theirs` sets: the scope stands as
 * it is after the other person's step.
 */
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
  diagrams: [
    { id: 'flow', kind: 'drawing', name: 'Order flow', members: [], drawing: drawingOf('Check the order') },
  ],
})
const SESSION = {
  scope: 'metering',
  indexed: () => SCOPE,
  current: () => toArrays(SCOPE),
  steps: { onChange: () => () => {} },
} as unknown as ScopeSession

/**
 * One id serves as change and step, so it must differ within a sample. Base 1 lies before sequence
 * 2 of `theirs`, which makes that step one that came in between.
 */
const mine = (changeId: string, patch: object) => ({
  changeId,
  stepId: changeId,
  scope: 'metering',
  base: 1,
  at: AT,
  command: { type: 'element.update', id: 'register', patch },
})
/**
 * Made 180,000 ms, or three minutes, before `mine`.
 */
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
  // Lifecycle and successor meet what `theirs` changed, while the description is changed by this
  // side alone. `successorId` is named with undefined, so the patch has the key and clears the
  // field rather than leaving it out.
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
const slot = {
  session: SESSION,
  open: ignore,
  closePanel: ignore,
  notify: ignore,
  copyText: async () => {},
}

export function SettleByField() {
  return <SettlePanel {...slot} work={workWithConflicts()} />
}

export function SettleDrawings() {
  const work = pendingWork()
  const drawn = (label: string) => ({
    type: 'diagram.update',
    id: 'flow',
    patch: { drawing: drawingOf(label) },
  })
  // The command comes after the spread, so it replaces the element update that `mine` made.
  const ours = { ...mine('drawn', {}), command: drawn('Check the invoice') }
  work.restore([conflictOf(ours, 'command.overlap', [{ ...theirs, command: drawn('Check the order') }])])
  return (
    <ShellContext value={SHELL}>
      <SettlePanel {...slot} work={work} />
    </ShellContext>
  )
}

/**
 * Refused for want of rights, so it is given no competing steps. `SettleAlone` shows it to
 * somebody who still may not write, `SettleAgain` without that limit.
 */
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
  // Only what is listed here exists on the object, and the cast below hides that from the type
  // check. If `YourWork` comes to read another member, it has to be added.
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
