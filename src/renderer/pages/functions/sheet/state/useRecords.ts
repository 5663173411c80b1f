import { useState } from 'react'

import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'

/** The model as it was when anything but its views last changed, so that moving a block reads no function anew. */
export function useRecords(model: StoredModel): StoredModel {
  const [held, hold] = useState(model)
  if (held === model || sameBesideViews(held, model)) return held
  hold(model)
  return model
}

/** The session makes its lists anew with every change, out of the same records. */
function sameBesideViews(held: StoredModel, model: StoredModel): boolean {
  const before = new Map<string, unknown>(Object.entries(held))
  const now = Object.entries(model)
  return (
    before.size === now.length &&
    now.every(([list, rows]) => list === 'diagrams' || sameRows(before.get(list), rows))
  )
}

function sameRows(held: unknown, rows: unknown): boolean {
  if (held === rows) return true
  const areLists = Array.isArray(held) && Array.isArray(rows) && held.length === rows.length
  return areLists && rows.every((row, at) => row === held[at])
}
