import { commandToWire } from '#renderer/model/allCommands/wireCommand.ts'
import type { AckFrame, PublishFrame, StepRefusedFrame } from '#shared/protocol/frames.ts'

import type { PublishAnswer, StepEnvelope } from './commandChannel.ts'
import { answerOf } from './wireSteps.ts'

interface Underway {
  readonly frame: PublishFrame
  readonly answer: Promise<PublishAnswer>
  readonly sentAt: number
  take(answer: PublishAnswer): void
  fail(cause: Error): void
}

/** The steps that were sent and wait for their answer. */
export function stepsUnderway(say: (frame: PublishFrame) => void) {
  const steps = new Map<string, Underway>()
  /** As those first went out that got no answer: to whoever traces or times a step, sending it again changes nothing. */
  const unanswered = new Map<string, FirstSent>()

  return {
    /** A step that still waits is not sent twice: its answer is for both. */
    send(envelope: StepEnvelope): Promise<PublishAnswer> {
      const { stepId } = envelope
      const known = steps.get(stepId)
      if (known) return known.answer
      const step = underwayOf(envelope, unanswered.get(stepId))
      unanswered.delete(stepId)
      steps.set(stepId, step)
      say(step.frame)
      return step.answer
    },
    /** Nothing where nobody waits for it. */
    answer(frame: AckFrame | StepRefusedFrame) {
      const { stepId } = frame
      const step = steps.get(stepId)
      if (!step) return undefined
      steps.delete(stepId)
      const answer = answerOf(frame)
      step.take(answer)
      return { stepId, answer, ms: Math.max(0, Date.now() - step.sentAt) }
    },
    /** No answer comes any more. */
    giveBack() {
      for (const [stepId, { frame, sentAt, fail }] of steps) {
        unanswered.set(stepId, { traceparent: frame.traceparent, sentAt })
        fail(new Error('the connection went'))
      }
      steps.clear()
    },
  }
}

interface FirstSent {
  readonly traceparent: string
  readonly sentAt: number
}

function underwayOf({ command, traceparent, ...step }: StepEnvelope, first?: FirstSent): Underway {
  let take!: Underway['take']
  let fail!: Underway['fail']
  const answer = new Promise<PublishAnswer>((resolve, reject) => {
    take = resolve
    fail = reject
  })
  const { scope, stepId, base, at } = step
  const frame: PublishFrame = {
    type: 'publish',
    scope,
    stepId,
    base,
    command: commandToWire(command),
    at,
    traceparent: first?.traceparent ?? traceparent ?? freshTrace(),
  }
  return { frame, answer, sentAt: first?.sentAt ?? Date.now(), take, fail }
}

function freshTrace(): string {
  const random = () => crypto.randomUUID().replaceAll('-', '')
  return `00-${random()}-${random().slice(0, 16)}-01`
}
