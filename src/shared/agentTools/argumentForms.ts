// The forms that an argument may take, written as JSON Schema. `checkArguments` knows these and no others.

interface Described {
  readonly description?: string
}

export interface TextForm extends Described {
  readonly type: 'string'
  readonly enum?: readonly string[]
}

export interface IntegerForm extends Described {
  readonly type: 'integer'
  readonly minimum?: number
  readonly maximum?: number
}

interface PlainForm extends Described {
  readonly type: 'number' | 'boolean'
}

export interface ListForm extends Described {
  readonly type: 'array'
  readonly items: TextForm | RecordForm
}

export interface Properties {
  readonly [name: string]: ArgumentForm
}

export interface RecordForm extends Described {
  readonly type: 'object'
  readonly properties: Properties
  readonly required?: readonly string[]
  readonly additionalProperties: false
}

interface RecordOf<Fields, Names> extends Described {
  readonly type: 'object'
  readonly properties: Fields
  readonly required?: Names
  readonly additionalProperties: false
}

/** Free keys, which the tool itself reads where their values have no form. */
export interface MapForm extends Described {
  readonly type: 'object'
  readonly additionalProperties: true | TextForm
}

interface PersonForm extends Described {
  readonly anyOf: readonly [TextForm, RecordForm]
}

export type ArgumentForm = TextForm | IntegerForm | PlainForm | ListForm | RecordForm | MapForm | PersonForm

/** Somebody of the register, or text for anybody else. */
export type PersonGiven = string | { readonly person: string }

type ValueOf<Form> = Form extends { readonly anyOf: unknown }
  ? PersonGiven
  : Form extends { readonly enum: readonly (infer Word)[] }
    ? Word
    : Form extends { readonly type: 'string' }
      ? string
      : Form extends { readonly type: 'integer' | 'number' }
        ? number
        : Form extends { readonly type: 'boolean' }
          ? boolean
          : Form extends { readonly items: infer Item }
            ? readonly ValueOf<Item>[]
            : Form extends { readonly properties: unknown }
              ? ArgumentsIn<Form>
              : Form extends { readonly additionalProperties: infer Entry extends TextForm }
                ? { readonly [key: string]: ValueOf<Entry> | null }
                : { readonly [key: string]: unknown }

/** What a record of this form holds. Null clears a field, so it may stand anywhere, also where a value is required. */
export type ArgumentsIn<Form> = Form extends {
  readonly properties: infer Fields
  readonly required?: infer Names extends readonly unknown[]
}
  ? { readonly [Name in keyof Fields & Names[number]]: ValueOf<Fields[Name]> | null } & {
      readonly [Name in Exclude<keyof Fields, Names[number]>]?: ValueOf<Fields[Name]> | null
    }
  : never

export function string(description: string) {
  return { type: 'string', description } as const
}

/** One of a few words. */
export function word<const Words extends readonly string[]>(description: string, words: Words) {
  return { type: 'string', description, enum: words } as const
}

export function day(description: string) {
  return string(`${description} A day, as yyyy-mm-dd.`)
}

export function integer(description: string, bounds: Pick<IntegerForm, 'minimum' | 'maximum'> = {}) {
  return { type: 'integer', description, ...bounds } as const
}

export function number(description: string) {
  return { type: 'number', description } as const
}

export function boolean(description: string) {
  return { type: 'boolean', description } as const
}

export function strings(description: string) {
  return { type: 'array', description, items: { type: 'string' } } as const
}

export function words<const Words extends readonly string[]>(description: string, allowed: Words) {
  return { type: 'array', description, items: { type: 'string', enum: allowed } } as const
}

type NamesOf<Fields> = readonly (keyof Fields)[]

/** A record without a description: a tool's arguments, or what a list holds. */
export function fields<Fields extends Properties, const Names extends NamesOf<Fields> = []>(
  properties: Fields,
  required?: Names,
): RecordOf<Fields, NoInfer<Names>> {
  return { type: 'object', properties, ...(required && { required }), additionalProperties: false }
}

export function record<Fields extends Properties, const Names extends NamesOf<Fields> = []>(
  description: string,
  properties: Fields,
  required?: Names,
): RecordOf<Fields, NoInfer<Names>> {
  return { ...fields(properties, required), description }
}

export function records<Fields extends Properties, const Names extends NamesOf<Fields> = []>(
  description: string,
  properties: Fields,
  required?: Names,
) {
  return { type: 'array', description, items: fields(properties, required) } as const
}

/** Values that the tool reads itself, under any keys. */
export function openRecord(description: string) {
  return { type: 'object', description, additionalProperties: true } as const
}

/** Free keys, each with one of a few words. */
export function wordMap<const Words extends readonly string[]>(description: string, allowed: Words) {
  return { type: 'object', description, additionalProperties: { type: 'string', enum: allowed } } as const
}
