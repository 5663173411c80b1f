import type { Deed } from '#renderer/hosted/learning/paths/learningPath.ts'
import type { Command } from '#renderer/model/commands/command.ts'
import { recordOf } from '#shared/files/jsonRecord.ts'
import { textIn } from '#shared/protocol/readFields.ts'

/** What one command has done to one record. */
export interface Done {
  readonly type: string
  /** Of a command that adds: of what kind. */
  readonly made?: string
  readonly id: string
  /** What it says of the record. */
  readonly fields: Readonly<Record<string, unknown>>
}

/** A step may hold several commands. */
export function doneBy(command: Command): readonly Done[] {
  const { type, id, patch, commands } = command
  if (Array.isArray(commands)) return commands.flatMap((inner) => doneBy(inner as Command))
  const [kind = '', verb] = type.split('.')
  if (verb !== 'add' && verb !== 'create') {
    return typeof id === 'string' ? [{ type, id, fields: recordOf(patch) }] : []
  }
  const record = recordOf(command[kind])
  const made = textIn(record.id)
  if (made === undefined) return []
  return [{ type, id: made, fields: record, ...(!isMovedHere(record) && { made: kind }) }]
}

/** It was made in another scope, be it by somebody else. */
function isMovedHere({ history }: Readonly<Record<string, unknown>>): boolean {
  return Array.isArray(history) && history.some((event) => recordOf(event).kind === 'movedIn')
}

/** Whether this is what a step asks for. `kindOf` knows the elements of the scope. */
export function isDeed(done: Done, deed: Deed, kindOf: (element: string) => string | undefined): boolean {
  const { type, made, id, fields } = done
  if ('relationType' in deed) {
    return made === 'relation' && deed.relationType.some((each) => each === fields.type)
  }
  if ('made' in deed) return made === deed.made
  if ('elementKind' in deed) return type === deed.command && kindOf(id) === deed.elementKind
  if ('sets' in deed) return type === deed.command && fields[deed.sets] === deed.to
  return 'said' in deed && type.startsWith('cause.') && fields.root === true
}
