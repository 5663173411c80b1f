/*
 * Brings a stored scope's model to the current form, and tells from a model's shape whether it is
 * older than format 4.
 */
import { migrateModel } from '#renderer/model/earlierFormats/migrateModel.ts'
import type { OldRecord } from '#renderer/model/earlierFormats/viewFromV3.ts'
import { isPlainRecord } from '#renderer/model/lists/plainData.ts'
import type { StoredScope } from '#renderer/model/scopes/scopeSummary.ts'

/** A whole scope with its model in the current form. */
export function migrateSnapshot<Scope extends Pick<StoredScope, 'model'>>(snapshot: Scope): Scope {
  const model = migrateModel(snapshot.model as unknown as OldRecord)
  // An unchanged model gives back the very same snapshot, so identity tells whether anything was
  // migrated.
  return model === snapshot.model ? snapshot : { ...snapshot, model }
}

/**
 * One diagram without members or geometry is enough; a model with relations and no diagrams is not
 * older.
 */
export function isBeforeFormat4(model: { readonly [field: string]: unknown }): boolean {
  if (!Array.isArray(model.relations)) return true
  const diagrams: readonly unknown[] = Array.isArray(model.diagrams) ? model.diagrams : []
  return diagrams.some(
    (diagram) => !isPlainRecord(diagram) || !Array.isArray(diagram.members) || !diagram.geometry,
  )
}
