import { commandToWire } from '#renderer/model/allCommands/wireCommand.ts'
import type { AckFrame, PublishFrame, StepRefusedFrame } from '#shared/protocol/frames.ts'

import type { PublishAnswer, StepEnvelope } from './commandChannel.ts'
import { answerOf } from './wireSteps.ts'

const CONNECTION_WITHIN_MS = 30_000

interface Underway {
  readonly frame: PublishFrame
  readonly answer: Promise<PublishAnswer>
  take(answer: PublishAnswer): void
  fail(cause: Error): void
  /** Gives it up while it was never sent. */
  deadline?: ReturnType<typeof setTimeout>
  sentAt?: number
}

/** The steps that wait for their answer, in the order in which they were handed over. */
export function stepsUnderway(say: (frame: PublishFrame) => void) {
  const steps = new Map<string, Underway>()

  function send(step: Underway) {
    clearTimeout(step.deadline)
    step.sentAt ??= Date.now()
    say(step.frame)
  }

  /** All of them, since a later one that went out alone would land before those made first. */
  function giveUpUnsent() {
    for (const [stepId, { sentAt, deadline, fail }] of steps) {
      if (sentAt !== undefined) continue
      clearTimeout(deadline)
      steps.delete(stepId)
      fail(new Error('no connection'))
    }
  }

  return {
    /** A step that still waits is not sent twice: its answer is for both. */
    add(envelope: StepEnvelope, isUp: boolean): Promise<PublishAnswer> {
      const { stepId } = envelope
      const known = steps.get(stepId)
      if (known) return known.answer
      const step = underwayOf(envelope)
      steps.set(stepId, step)
      if (isUp) send(step)
      else {
        step.deadline = setTimeout(giveUpUnsent, CONNECTION_WITHIN_MS)
      }
      return step.answer
    },
    /** On a new connection, also those of which the answer may have been lost. */
    sendAll() {
      for (const step of steps.values()) send(step)
    },
    /** Nothing where nobody waits for it. */
    answer(frame: AckFrame | StepRefusedFrame) {
      const { stepId } = frame
      const step = steps.get(stepId)
      if (!step) return undefined
      steps.delete(stepId)
      const answer = answerOf(frame)
      step.take(answer)
      return { stepId, answer, ms: Math.max(0, Date.now() - (step.sentAt ?? Date.now())) }
    },
    close() {
      for (const { deadline, fail } of steps.values()) {
        clearTimeout(deadline)
        fail(new Error('the channel is closed'))
      }
      steps.clear()
    },
  }
}

function underwayOf({ command, traceparent, ...step }: StepEnvelope): Underway {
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
    traceparent: traceparent ?? freshTrace(),
  }
  return { frame, answer, take, fail }
}

function freshTrace(): string {
  const random = () => crypto.randomUUID().replaceAll('-', '')
  return `00-${random()}-${random().slice(0, 16)}-01`
}
