/*
 * Checks the arguments of a tool call against its schema and answers the first complaint, or
 * undefined where they fit. checkArguments goes through the keys, checkValue and checkTyped choose
 * the test by the form, and nested records come back through checkRecord to checkArguments. Each
 * level puts its own place in front of what the level below said, so the complaint reads as a
 * path. readArguments runs the same check and adds the type.
 */
import { isRecord } from '../files/jsonRecord.ts'
import type { ArgumentForm, ArgumentsIn, ListForm, MapForm, RecordForm, TextForm } from './argumentForms.ts'

/**
 * Just the two parts that the check reads, so a whole tool schema and a record nested in one can
 * both be passed.
 */
type Checked = Pick<RecordForm, 'properties' | 'required'>

/** What is wrong first, in words for the agent; nothing where the arguments fit. */
export function checkArguments({ properties, required = [] }: Checked, args: unknown): string | undefined {
  // A call without arguments is treated as an empty object, so it fits a schema that requires
  // nothing.
  const sent = args ?? {}
  if (!isRecord(sent)) return 'arguments must be an object'
  // Compares with undefined only, so null counts as given. The order of "required" decides which
  // name is reported when several are missing, and this comes before any value is looked at: { id:
  // 7 } without kind is told about kind first.
  const missing = required.find((name) => sent[name] === undefined)
  if (missing !== undefined) return `"${missing}" is required`
  for (const [key, value] of Object.entries(sent)) {
    // Asks for an own property because a key such as "constructor" would otherwise find what every
    // object inherits and be taken for a form.
    const form = Object.hasOwn(properties, key) ? properties[key] : undefined
    if (!form) return `"${key}" is not an argument of this tool`
    // Null is accepted for every argument whatever its form, so the code that uses the arguments
    // has to expect it. The key was looked up before this, so an unknown key is refused even when
    // its value is null.
    const complaint = value === null || value === undefined ? undefined : checkValue(form, value)
    // The complaints below lack a subject, and it is added here. A second signer without a name
    // gives "name" is required, then has a problem: in front of it, then [1], and last "signers".
    if (complaint !== undefined) return `"${key}" ${complaint}`
  }
  return undefined
}

/** The arguments, typed by the schema that they fit, or the complaint. */
export function readArguments<Form extends RecordForm>(
  schema: Form,
  args: unknown,
): { readonly args: ArgumentsIn<Form> } | { readonly complaint: string } {
  const complaint = checkArguments(schema, args)
  // The cast rests on the check just made and changes nothing at run time: the caller gets the
  // very object that was sent, or a new empty one for null and undefined.
  return complaint === undefined ? { args: (args ?? {}) as ArgumentsIn<Form> } : { complaint }
}

/**
 * A form with anyOf is the one for a person, and its two choices are tested here by hand rather
 * than read from the form. Another use of anyOf would be held to the same rule. Any text passes,
 * and whether the id is in the register is not looked up.
 */
function checkValue(form: ArgumentForm, value: unknown): string | undefined {
  if (!('anyOf' in form)) return checkTyped(form, value)
  if (typeof value === 'string' || (isRecord(value) && typeof value.person === 'string')) return undefined
  return 'must be text, or { "person": id } with an id from people.list'
}

function checkTyped(
  form: Exclude<ArgumentForm, { readonly anyOf: unknown }>,
  value: unknown,
): string | undefined {
  // Each case returns, so a new type of form needs a case of its own here; without one its values
  // would fall through as undefined, which means that they fit.
  switch (form.type) {
    case 'string':
      if (typeof value !== 'string') return 'must be a string'
      return isAllowed(form, value) ? undefined : `must be one of ${listed(form)}`
    case 'integer':
      // Nothing is converted: the text '5' fails, and so does 2.5.
      if (!Number.isInteger(value)) return 'must be an integer'
      // Both bounds are inclusive, and an absent one becomes an infinity that no integer passes.
      // With 1 to 16000000, 0 fails here and 16000001 on the next line.
      if (Number(value) < (form.minimum ?? -Infinity)) return `must be at least ${form.minimum}`
      return Number(value) > (form.maximum ?? Infinity) ? `must be at most ${form.maximum}` : undefined
    case 'number':
      // Number.isFinite refuses text, NaN and both infinities, while negative numbers and
      // fractions pass.
      return Number.isFinite(value) ? undefined : 'must be a number'
    case 'boolean':
      return typeof value === 'boolean' ? undefined : 'must be true or false'
    case 'array':
      return checkList(form, value)
    case 'object':
      return checkRecord(form, value)
  }
}

function checkList({ items }: ListForm, value: unknown): string | undefined {
  // Lists of text are judged whole, so their complaint names the stray word; lists of records go
  // item by item and name the index, counted from 0.
  if (items.type === 'string') return stringsWrong(value, items)
  if (!Array.isArray(value)) return 'must be a list'
  for (const [index, item] of value.entries()) {
    // Null is excused as an argument but not as an item: [null] answers [0] must be an object.
    const complaint = checkRecord(items, item)
    if (complaint !== undefined) return `[${index}] ${complaint}`
  }
  return undefined
}

function stringsWrong(value: unknown, items: TextForm): string | undefined {
  // Every item has to be text before the words are compared below. An empty list passes both
  // steps.
  if (!Array.isArray(value) || !value.every((item) => typeof item === 'string')) {
    return 'must be a list of strings'
  }
  // Only the first word that is not allowed is named. With element and view allowed, ['view',
  // 'person'] reports person.
  const stranger = value.find((item) => !isAllowed(items, item))
  return stranger === undefined ? undefined : `holds ${stranger}, which is not one of ${listed(items)}`
}

function checkRecord(form: RecordForm | MapForm, value: unknown): string | undefined {
  if (!isRecord(value)) return 'must be an object'
  // A record with named properties goes back through checkArguments, so required names, unknown
  // keys and nulls follow the same rules at every depth. A map has no fixed keys and is checked by
  // its entries alone.
  if ('properties' in form) {
    const complaint = checkArguments(form, value)
    return complaint === undefined ? undefined : `has a problem: ${complaint}`
  }
  const entry = form.additionalProperties
  // An open record takes any keys and values, so that it is an object is all that is asked of it.
  if (entry === true) return undefined
  for (const [key, held] of Object.entries(value)) {
    // A null entry passes unread, as a null argument does. The dot in front of the key marks an
    // entry of a map, as in "aspects" .cost must be one of managed, none.
    const complaint = held === null ? undefined : checkTyped(entry, held)
    if (complaint !== undefined) return `.${key} ${complaint}`
  }
  return undefined
}

function isAllowed(form: TextForm, value: string): boolean {
  // A form without a list of words allows any text. The comparison is exact, so 'Solid' does not
  // match 'solid'.
  return form.enum?.includes(value) ?? true
}

function listed(form: TextForm): string {
  // Called once isAllowed has said no, which takes a list of words, so the fallback does not show
  // in a complaint.
  return (form.enum ?? []).join(', ')
}
