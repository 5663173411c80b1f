import { nodeAt } from '#renderer/model/repositories/readScopes.ts'
import type { ScopeRepository } from '#renderer/model/repositories/repositories.ts'
import { isRefused } from '#renderer/model/repositories/scopeWork.ts'
import { oneByOne } from '#shared/oneByOne.ts'

import { waitAfter } from '../channel/backOff.ts'
import type { PublishAnswer, SequencedStep, StepEnvelope } from '../channel/commandChannel.ts'
import type { NumberedStep, Run, Since } from './busMessages.ts'

const STEPS_KEPT = 500

/** Puts the steps of all tabs in one order, as a server does, once each has been written. */
export interface Sequencer {
  publish(step: StepEnvelope, by: string): Promise<PublishAnswer>
  /** The steps that a tab lacks whose model was read at a revision of the store. */
  since(asked: Since): Promise<Run>
  /** Takes no more steps. Ends once the one that is being written is, or has failed. */
  close(): Promise<void>
}

interface SequencerSettings {
  readonly scopes: Pick<ScopeRepository, 'apply' | 'state' | 'tree'>
  /** The newest step of each scope that another tab has numbered. */
  readonly heard: ReadonlyMap<string, number>
  onStep(step: NumberedStep): void
  onGap(scope: string): void
}

interface Head {
  readonly seq: number
  readonly log: readonly NumberedStep[]
}

export function sequencer({ scopes, heard, onStep, onGap }: SequencerSettings): Sequencer {
  const heads = new Map<string, Head>()
  const refusals = new Map<string, PublishAnswer>()
  /** The step that is being written. Met again, it may have landed although its write has failed. */
  let writing: string | undefined
  const next = oneByOne()
  let isClosed = false

  const headOf = (scope: string): Head => heads.get(scope) ?? { seq: heard.get(scope) ?? 0, log: [] }

  /** One ask after another. The store may be busy or full: nobody is answered before it has taken the step. */
  function inTurn<Answer>(work: () => Promise<Answer>): Promise<Answer> {
    return next(async () => {
      for (let failures = 1; !isClosed; failures += 1) {
        try {
          return await work()
        } catch {
          if (!isClosed) await new Promise((goOn) => setTimeout(goOn, waitAfter(failures)))
        }
      }
      throw new Error('the tab is closed')
    })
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
    const mayHaveLanded = writing === stepId
    writing = stepId
    const answer = await scopes.apply([{ scope: before.id, steps: [{ stepId, command, at }] }])
    writing = undefined
    if (isRefused(answer)) {
      refusals.set(stepId, { refused: answer.refused })
      return { refused: answer.refused }
    }
    const [revision = ''] = answer.revisions
    if (revision === before.revision) {
      if (mayHaveLanded) onGap(scope)
      return { seq: 0 }
    }
    const step: SequencedStep = { scope, seq: head.seq + 1, stepId, command, by, at }
    const numbered = { step, revision }
    heads.set(scope, { seq: step.seq, log: [...head.log, numbered].slice(-STEPS_KEPT) })
    onStep(numbered)
    return { seq: step.seq }
  }

  return {
    publish: (step, by) => inTurn(() => sequence(step, by)),
    since: ({ scope, after, openedFrom }) =>
      inTurn(async () => {
        const { seq, log } = headOf(scope)
        // Another tab may have numbered more than this one has heard.
        const head = Math.max(seq, after)
        heads.set(scope, { seq: head, log })
        const isNewest = (await stateAt(scope))?.revision === openedFrom
        const end = isNewest ? log.length : log.findIndex(({ revision }) => revision === openedFrom) + 1
        const held = log.slice(0, end).map(({ step }) => step.stepId)
        const steps = log.slice(end).filter(({ step }) => step.seq > after)
        return end === 0 && !isNewest
          ? { steps: [], held, head, gap: true }
          : { steps, held, head, gap: false }
      }),
    async close() {
      isClosed = true
      await next(async () => {})
    },
  }
}
