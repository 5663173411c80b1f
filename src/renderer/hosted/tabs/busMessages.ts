import { isPlainRecord } from '#renderer/model/lists/plainData.ts'

import type { PublishAnswer, SequencedStep, StepEnvelope, Subscription } from '../channel/commandChannel.ts'

/** What the tabs of one browser say to each other. None hears its own messages. */
export type BusMessage =
  /** A tab that has come, and what the others answer it. */
  | { readonly k: 'hello' | 'here'; readonly member: string; readonly by: string }
  | { readonly k: 'bye'; readonly member: string }
  | ({ readonly k: 'step' } & NumberedStep)
  /** Another tab puts the steps in order now. What the one before did last may not have been told. */
  | { readonly k: 'anew' }
  /** Steps of the scope were missed, so that its model is to be read again. */
  | { readonly k: 'gap'; readonly scope: string }
  | Ask
  | Reply

export interface NumberedStep {
  readonly step: SequencedStep
  /** What the store then had of the scope. */
  readonly revision: string
}

export type Ask = { readonly id: string } & (
  | { readonly k: 'publish'; readonly by: string; readonly step: StepEnvelope }
  | ({ readonly k: 'since' } & Since)
)

export type Since = Pick<Subscription, 'after' | 'openedFrom' | 'scope'>

export type Reply = { readonly id: string } & (
  | { readonly k: 'answer'; readonly answer: PublishAnswer }
  | ({ readonly k: 'run' } & Run)
)

export interface Run {
  /** The oldest first. */
  readonly steps: readonly NumberedStep[]
  /** The newest steps that the model held already as it was read. */
  readonly held: readonly string[]
  /** The newest step of the scope when this was said. */
  readonly head: number
  readonly gap: boolean
}

const KINDS: readonly unknown[] = [
  'anew',
  'answer',
  'bye',
  'gap',
  'hello',
  'here',
  'publish',
  'run',
  'since',
  'step',
]

/** Only pages of this very site are on the bus; another version of the app may be among them. */
export const isBusMessage = (data: unknown): data is BusMessage =>
  isPlainRecord(data) && KINDS.includes(data.k)
