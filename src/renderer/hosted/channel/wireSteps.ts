import { commandFromWire } from '#renderer/model/allCommands/wireCommand.ts'
import type { Command } from '#renderer/model/commands/command.ts'
import { recordOf } from '#shared/files/jsonRecord.ts'
import type { AckFrame, StepFrame, StepRefusedFrame, WireStep } from '#shared/protocol/frames.ts'

import type { CompetingStep, PublishAnswer, SequencedStep } from './commandChannel.ts'

/** In place of what is no command at all; whoever applies it refuses it, as any other that does not read. */
const UNREADABLE: Command = { type: 'unreadable' }

function stepFromWire({ command, ...step }: WireStep): SequencedStep {
  const isCommand = typeof recordOf(command).type === 'string'
  return { ...step, command: isCommand ? commandFromWire(command as Command) : UNREADABLE }
}

export function stepOf({ type: _, ...step }: StepFrame): SequencedStep {
  return stepFromWire(step)
}

/** What a server's answer to one step says to whoever sent it. */
export function answerOf(frame: AckFrame | StepRefusedFrame): PublishAnswer {
  const trace = frame.traceId !== undefined && { traceId: frame.traceId }
  if (frame.type === 'ack') return { seq: frame.seq, ...trace }
  const { refused, competing = [] } = frame
  if (refused !== 'command.overlap') return { refused, ...trace }
  return { refused, competing: competing.map(competingFromWire), ...trace }
}

const competingFromWire = (step: WireStep | { readonly stepId: string }): CompetingStep =>
  'command' in step ? stepFromWire(step) : { stepId: step.stepId }
