/*
 * Reads aspect scales out of unchecked header data row by row, dropping a row that is malformed or
 * refused while the others stay.
 */
import { type AspectScale, aspectScale, aspectScalesRefusal } from '#renderer/model/kinds/aspectScales.ts'
import { isPlainRecord, isText } from '#renderer/model/lists/plainData.ts'

/** The scales that a header names; nothing where none of them holds. */
export function aspectScalesIn(
  value: unknown,
): { readonly aspectScales: readonly AspectScale[] } | undefined {
  const scales = new Map<string, AspectScale>()
  for (const row of Array.isArray(value) ? value : []) {
    const scale = scaleIn(row)
    // The first row with a key wins, and a Map keeps the scales in the order of the rows.
    if (scale && !scales.has(scale.key) && !aspectScalesRefusal([scale])) scales.set(scale.key, scale)
  }
  return scales.size > 0 ? { aspectScales: [...scales.values()] } : undefined
}

function scaleIn(row: unknown): AspectScale | undefined {
  if (!isPlainRecord(row) || !isText(row.key) || !isText(row.label)) return undefined
  // This cast checks nothing at run time: a max of '9' passes here, and that row is turned away
  // later.
  const { min, max, code } = row as { readonly min?: number; readonly max?: number; readonly code?: unknown }
  return aspectScale(row.key, row.label, { min, max, code: isText(code) ? code : undefined })
}
