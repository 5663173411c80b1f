import { isPlainRecord, isText } from '#renderer/model/lists/plainData.ts'
import { type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'
import type { JsonRecord } from '#shared/files/jsonRecord.ts'

const REFERENCE = /^steps\[(\d+)\]((?:\.[A-Za-z_$][\w$]*|\[\d+\])*)$/

/** What is wrong with a reference, for the agent that wrote it. */
class BadReference extends Error {
  override readonly name = 'BadReference'
}

/** The arguments of a step, with what the steps before it answered in place of each reference. */
export function resolved(
  args: JsonRecord,
  answers: readonly JsonRecord[],
): { readonly args: unknown } | AgentRefusal {
  try {
    return { args: replaced(args, answers) }
  } catch (cause) {
    if (cause instanceof BadReference) return refused('agent.badReference', cause.message)
    throw cause
  }
}

function replaced(value: unknown, answers: readonly JsonRecord[]): unknown {
  if (Array.isArray(value)) return value.map((each) => replaced(each, answers))
  if (!isPlainRecord(value)) return value
  if (Object.keys(value).length === 1 && '$ref' in value) return followed(value.$ref, answers)
  return Object.fromEntries(Object.entries(value).map(([field, held]) => [field, replaced(held, answers)]))
}

function followed(reference: unknown, answers: readonly JsonRecord[]): unknown {
  const [, place, path = ''] = (isText(reference) && REFERENCE.exec(reference)) || []
  if (place === undefined) {
    throw new BadReference(`${JSON.stringify(reference)} is not a reference: write "steps[<n>].<field>"`)
  }
  const step = Number(place)
  if (step >= answers.length) {
    throw new BadReference(`${String(reference)} names step ${step}, which is not before this one`)
  }
  return [...path.matchAll(/[\w$]+/g)].reduce<unknown>((held, [part]) => {
    if (!holds(held, part)) throw new BadReference(`${String(reference)}: step ${step} answered no ${part}`)
    return held[part]
  }, answers[step])
}

/** An answer holds its own fields only: "constructor" is none, nor is the length of a list. */
function holds(value: unknown, part: string): value is JsonRecord {
  const isHolder = Array.isArray(value) ? /^\d+$/.test(part) : isPlainRecord(value)
  return isHolder && Object.hasOwn(value as object, part)
}
