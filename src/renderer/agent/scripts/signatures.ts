import { REVISION_GUARD, SCOPE_ARGUMENT } from '#shared/agentTools/addedArguments.ts'
import type { ArgumentForm, Properties, RecordForm } from '#shared/agentTools/argumentForms.ts'
import { PRINCIPLE_REF, PRINCIPLES_CITED } from '#shared/agentTools/sharedFields.ts'
import { pagingArguments, personArgument } from '#shared/agentTools/toolSpec.ts'

import type { ScriptMethod } from './scriptApi.ts'

const LIST_ARGS = 'ListArgs'
const PAGING = Object.keys(pagingArguments({ limit: 1, max: 1 }))

/** The names of types that many methods share, by the type. */
const SHAPE_NAMES = new Map<string, string>()

function shape(name: string, type: string): string {
  SHAPE_NAMES.set(type, name)
  return `type ${name} = ${type}`
}

export const SHAPES: readonly string[] = [
  shape('PersonRef', typeOf(personArgument(''))),
  shape('PrincipleRef', typeOf(PRINCIPLE_REF)),
  shape('PrinciplesCited', typeOf(PRINCIPLES_CITED)),
  shape(LIST_ARGS, '{ cursor?: string; fields?: string[]; limit?: number }'),
]

/** How a method is called, as a type. */
export function signatureOf({ area, method, tool }: ScriptMethod): string {
  const { properties, required = [] } = tool.inputSchema
  const isList = PAGING.every((name) => Object.hasOwn(properties, name))
  const own = Object.entries(ownArguments(properties)).filter(([name]) => !isList || !PAGING.includes(name))
  const paging = isList ? [LIST_ARGS] : []
  const types = [
    ...(own.length > 0 ? [written({ type: 'object', properties: Object.fromEntries(own), required })] : []),
    ...paging,
  ]
  const taken = types.length > 0 ? `args${required.length > 0 ? '' : '?'}: ${types.join(' & ')}` : ''
  return `${area === '' ? '' : `${area}.`}${method}(${taken}): Promise<unknown>`
}

/** What each argument means, by its path. */
export function argumentDocs(properties: Properties, within = ''): readonly (readonly [string, string])[] {
  return Object.entries(ownArguments(properties)).flatMap(([name, form]) => {
    const path = `${within}${name}`
    const own = form.description ? [[path, form.description] as const] : []
    if ('anyOf' in form) return own
    if (form.type === 'object' && 'properties' in form) {
      return [...own, ...argumentDocs(form.properties, `${path}.`)]
    }
    const isOfRecords = form.type === 'array' && form.items.type === 'object'
    return isOfRecords ? [...own, ...argumentDocs((form.items as RecordForm).properties, `${path}[].`)] : own
  })
}

/** Without what every tool takes: `bk` is bound to a scope, and a script has no revision to guard. */
function ownArguments(properties: Properties): Properties {
  return Object.fromEntries(
    Object.entries(properties).filter(([, form]) => form !== SCOPE_ARGUMENT && form !== REVISION_GUARD),
  )
}

function written(form: ArgumentForm | Pick<RecordForm, 'properties' | 'required' | 'type'>): string {
  const type = typeOf(form)
  return SHAPE_NAMES.get(type) ?? type
}

function typeOf(form: ArgumentForm | Pick<RecordForm, 'properties' | 'required' | 'type'>): string {
  if ('anyOf' in form) return 'string | { person: string }'
  switch (form.type) {
    case 'string':
      return form.enum?.map((word) => JSON.stringify(word)).join(' | ') ?? 'string'
    case 'integer':
    case 'number':
      return 'number'
    case 'boolean':
      return 'boolean'
    case 'array': {
      const item = written(form.items)
      return /^[^{].*[ |]/.test(item) ? `(${item})[]` : `${item}[]`
    }
    case 'object':
      if ('properties' in form) return recordType(form)
      return `Record<string, ${form.additionalProperties === true ? 'unknown' : typeOf(form.additionalProperties)}>`
  }
}

function recordType({ properties, required = [] }: Pick<RecordForm, 'properties' | 'required'>): string {
  const fields = Object.entries(properties).map(([name, form]) => {
    const key = /^[A-Za-z_$][\w$]*$/.test(name) ? name : JSON.stringify(name)
    return `${key}${required.includes(name) ? '' : '?'}: ${written(form)}`
  })
  return fields.length > 0 ? `{ ${fields.join('; ')} }` : '{}'
}
