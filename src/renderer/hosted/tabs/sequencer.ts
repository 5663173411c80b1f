import { nodeAt } from '#renderer/model/repositories/readScopes.ts'
import type { ScopeRepository } from '#renderer/model/repositories/repositories.ts'
import { isRefused } from '#renderer/model/repositories/scopeWork.ts'

import { waitAfter } from '../channel/backOff.ts'
import type { PublishAnswer, SequencedStep, StepEnvelope } from '../channel/commandChannel.ts'
import type { Run, Since } from './busMessages.ts'

const STEPS_KEPT = 500

/** Puts the steps of all tabs in one order, as a server does, once each has been written. */
export interface Sequencer {
  publish(step: StepEnvelope, by: string): Promise<PublishAnswer>
  /** The steps that a tab lacks whose model was read at a revision of the store. */
  since(asked: Since): Promise<Run>
}

interface SequencerSettings {
  readonly scopes: Pick<ScopeRepository, 'apply' | 'state' | 'tree'>
  /** The newest step of each scope that another tab has numbered. */
  readonly heard: ReadonlyMap<string, number>
  onStep(step: SequencedStep): void
  onGap(scope: string): void
}

interface Head {
  readonly seq: number
  /** The newest steps, each with the revision that the store had after it. */
  readonly log: readonly { readonly step: SequencedStep; readonly revision: string }[]
}

export function sequencer({ scopes, heard, onStep, onGap }: SequencerSettings): Sequencer {
  const heads = new Map<string, Head>()
  const refusals = new Map<string, PublishAnswer>()
  let last: Promise<unknown> = Promise.resolve()

  const headOf = (scope: string): Head => heads.get(scope) ?? { seq: heard.get(scope) ?? 0, log: [] }

  /** One ask after another. The store may be busy or full: nobody is answered before it has taken the step. */
  function inTurn<Answer>(work: () => Promise<Answer>): Promise<Answer> {
    const turn = last.then(async () => {
      for (let failures = 1; ; failures += 1) {
        try {
          return await work()
        } catch {
          await new Promise((goOn) => setTimeout(goOn, waitAfter(failures)))
        }
      }
    })
    last = turn
    return turn
  }

  async function stateAt(address: string) {
    const node = nodeAt((await scopes.tree()).root, address)
    return node && scopes.state(node.id)
  }

  async function sequence(envelope: StepEnvelope, by: string): Promise<PublishAnswer> {
    const { scope, stepId, command, at } = envelope
    const head = headOf(scope)
    const known = head.log.find(({ step }) => step.stepId === stepId)
    if (known) return { seq: known.step.seq }
    const refused = refusals.get(stepId)
    if (refused) return refused

    const before = await stateAt(scope)
    if (!before) return { refused: 'shell.scopeGone' }
    const answer = await scopes.apply([{ scope: before.id, steps: [{ stepId, command, at }] }])
    if (isRefused(answer)) {
      refusals.set(stepId, { refused: answer.refused })
      return { refused: answer.refused }
    }
    const [revision = ''] = answer.revisions
    if (revision === before.revision) {
      // The tab that numbered steps before may have closed between writing this one and telling it.
      if (heard.has(scope)) onGap(scope)
      return { seq: 0 }
    }
    const step: SequencedStep = { scope, seq: head.seq + 1, stepId, command, by, at }
    heads.set(scope, { seq: step.seq, log: [...head.log, { step, revision }].slice(-STEPS_KEPT) })
    onStep(step)
    return { seq: step.seq }
  }

  return {
    publish: (step, by) => inTurn(() => sequence(step, by)),
    since: ({ scope, after, openedFrom }) =>
      inTurn(async () => {
        const { seq: head, log } = headOf(scope)
        if ((await stateAt(scope))?.revision === openedFrom) return { steps: [], head, gap: false }
        const read = log.findIndex(({ revision }) => revision === openedFrom)
        if (read === -1) return { steps: [], head, gap: true }
        const steps = log.slice(read + 1).map(({ step }) => step)
        return { steps: steps.filter(({ seq }) => seq > after), head, gap: false }
      }),
  }
}
