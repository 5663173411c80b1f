import type { Model } from '../kinds/workingModel.ts'

/** A change to a model, as plain data: "<kind>.<verb>" with what the row of that type carries. */
export interface Command extends StepFields {
  readonly type: string
  /**
   * Puts back what stood before: it lands exactly as it is, past the rules for new changes.
   * Only the model's own functions set it, never a screen, a tool or a script.
   */
  readonly put?: boolean
  readonly [field: string]: unknown
}

/** What a command says of its step; the command that undoes it says the same. */
export interface StepFields {
  /** Steps in a row with the same text are undone as one. */
  readonly coalesce?: string
  /** False keeps the change off the undo stack. */
  readonly undoable?: boolean
  readonly origin?: 'agent' | 'remote'
}

/** All there is to know of one type of command. */
export interface CommandRow<C = Command> {
  /** The fields with their content: true, or a test without which the command is unreadable. */
  readonly carries: { readonly [field: string]: true | ((value: unknown) => boolean) }
  /** For a command with a `patch`: the fields that it may name, and the record that it is about. */
  readonly patch?: {
    readonly keys: { readonly [field: string]: true }
    row(model: Model, command: C): object | undefined
  }
  /** What the command claims; two steps that claim the same conflict. */
  writes(command: C): readonly string[]
  /** Why it may not be done in a session; never asked for undo, restores or steps from elsewhere. */
  guard?(model: Model, command: C): RefusalKey | undefined
  apply(model: Model, command: C, context: Context): Answer
  /**
   * What many of these in a row do alike, done for all of them before the first: each would else copy the lists that it
   * changes. The model after them must be the same.
   */
  ahead?(model: Model, commands: readonly C[], context: Context): { model: Model; inverse: Command }
}

export interface CommandTable {
  readonly [type: string]: CommandRow
}

export interface Context {
  readonly meta: StepFields
  /** Whether the command puts back: then only a taken or a missing id refuses it. */
  readonly put: boolean
  /** Runs an inner command under the same conditions. */
  apply(model: Model, command: Command): Answer
}

export type Answer = { readonly ok: true; readonly model: Model; readonly inverse: Command } | Refusal

export interface Refusal {
  readonly ok: false
  readonly reason: RefusalKey
}

export type RefusalKey =
  | 'command.aspectNumber'
  | 'command.aspectsEmpty'
  | 'command.badBlock'
  | 'command.badEvaluation'
  | 'command.badReply'
  | 'command.badScale'
  | 'command.commentRemoved'
  | 'command.datesOutOfOrder'
  | 'command.decisionLocked'
  | 'command.gone'
  | 'command.hostedOnContainers'
  | 'command.interactsEnds'
  | 'command.markFix'
  | 'command.notAField'
  | 'command.notCitable'
  | 'command.notCommentable'
  | 'command.ownedElsewhere'
  | 'command.reasonMissing'
  | 'command.recordedByFixed'
  | 'command.refinesEnds'
  | 'command.refinesLevel'
  | 'command.rootAddressed'
  | 'command.rootExplained'
  | 'command.sharpenNote'
  | 'command.taken'
  | 'command.technologyEnds'
  | 'command.titleEmpty'
  | 'command.unknownRecord'
  | 'command.unreadable'

export const refused = (reason: RefusalKey): Refusal => ({ ok: false, reason })

export const gone = refused('command.gone')
export const taken = refused('command.taken')
export const unreadable = refused('command.unreadable')

export function transaction(commands: readonly Command[], meta: StepFields = {}): Command {
  return { type: 'transaction', commands, ...meta }
}

/** Commands that belong together; a single one needs no transaction. */
export function oneCommand(commands: readonly Command[], meta: StepFields = {}): Command {
  const [only] = commands
  return only && commands.length === 1 ? { ...only, ...meta } : transaction(commands, meta)
}

/** The single commands that a transaction or a restore is made of; of any other, itself. */
export function partsOf(command: Command): readonly Command[] {
  const { commands } = command
  return Array.isArray(commands) ? (commands as Command[]).flatMap(partsOf) : [command]
}

/** What undoes a change that changed nothing. */
export const NOTHING = transaction([])

function isNothing({ type, commands }: Command): boolean {
  return type === 'transaction' && Array.isArray(commands) && commands.length === 0
}

export function ok(model: Model, inverse: Command, meta: StepFields = {}): Answer {
  return { ok: true, model, inverse: { ...inverse, ...meta, put: true } }
}

/** Undoes several commands at once, given what undoes each in the order in which they ran. */
export function reverse(inverses: readonly Command[], meta: StepFields = {}): Command {
  const left = inverses.filter((inverse) => !isNothing(inverse))
  return { ...oneCommand(left.toReversed(), meta), put: true }
}

export function stepFieldsOf({ coalesce, undoable, origin }: StepFields): StepFields {
  return {
    ...(coalesce !== undefined && { coalesce }),
    ...(undoable !== undefined && { undoable }),
    ...(origin !== undefined && { origin }),
  }
}

/** Folds edits in a row of one field of one record into one undo step. Each of them states the field as a whole. */
export function fieldEdit(id: string, field: string): string {
  return `${FIELD_EDIT}${id}:${field}`
}

export const isFieldEdit = ({ coalesce, put }: Command): boolean =>
  put !== true && coalesce?.startsWith(FIELD_EDIT) === true

const FIELD_EDIT = 'field:'
