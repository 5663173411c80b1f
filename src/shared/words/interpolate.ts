import type { TextTable } from './wordRows.ts'

export type Values = Readonly<Record<string, string | number>>

/** Says a key in one language, with its values filled in. */
export type Translate = (key: string, values?: Values) => string

/** Fills the placeholders that have a value. One pass, so that a value is never searched for placeholders. */
export function interpolate(template: string, values?: Values): string {
  if (!values) return template
  return template.replace(/\{(\w+)\}/g, (written, name: string) =>
    Object.hasOwn(values, name) ? String(values[name]) : written,
  )
}

/** A lookup that knows this one table and nothing else. */
export function translateFrom(table: TextTable): Translate {
  return (key, values) => interpolate(table.get(key) ?? key, values)
}
