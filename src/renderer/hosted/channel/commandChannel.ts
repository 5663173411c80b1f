import type { Command } from '#renderer/model/commands/command.ts'

/** How steps reach whoever puts everybody's in one order, be it a server or another tab. */
export interface CommandChannel {
  readonly id: string
  /** Answers what became of this very step. It fails when nobody could be asked: the step is still the sender's. */
  publish(step: StepEnvelope): Promise<PublishAnswer>
  /** Answers how to stop. A scope is followed once; a later subscription takes the place of the one before. */
  subscribe(subscription: Subscription): () => void
  /** The names of those who have the scope open now. */
  presence(scope: string): Promise<readonly string[]>
  watchPresence?(scope: string, listener: (names: readonly string[]) => void): () => void
  /** Ends once all that was handed over has arrived, and what it caused has come back. */
  settled?(): Promise<void>
  close(): void
}

/** Sent again it keeps its id, and so lands once. */
export interface StepEnvelope {
  readonly scope: string
  readonly stepId: string
  /** The last step of the scope that stood when this one was made. */
  readonly base: number
  readonly command: Command
  /** In milliseconds. */
  readonly at: number
  readonly traceparent?: string
}

export interface Subscription {
  readonly scope: string
  /** The last step that the subscriber has. */
  readonly after: number
  /** The revision at which its model was read. */
  readonly openedFrom?: string
  /** Where no revision tells it: the last step that the model held as it was read, and the newest ones up to that. */
  onRead?(seq: number, stepIds: readonly string[]): void
  on(step: SequencedStep): void
  /** Steps in between are lost: the scope is to be read again. */
  onGap(head?: number): void
}

/** A step that has its place in the order of its scope. */
export interface SequencedStep {
  readonly scope: string
  readonly seq: number
  readonly stepId: string
  readonly command: Command
  readonly by: string
  readonly byName?: string
  /** The agent through which it came. */
  readonly via?: string
  readonly at: number
}

/** A refusal is an answer too. */
export type PublishAnswer = (
  | { readonly seq: number }
  | { readonly refused: string; readonly competing?: readonly CompetingStep[] }
) & { readonly traceId?: string }

/** A step that another one lost to; some are told by their ids alone. */
export type CompetingStep = SequencedStep | { readonly stepId: string; readonly command?: never }
