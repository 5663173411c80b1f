import type { Step } from '#renderer/model/scopes/scopeSteps.ts'

import { keyOf, lastPartOf, prefix } from '../transactions/shelfKeys.ts'
import type { KeptScope, KeptTransaction } from './keptShelves.ts'

/**
 * A page that was closed before it heard the answer sends its steps again when it is next opened. For so
 * long a step that was applied is not applied a second time.
 */
const STEPS_REMEMBERED_MS = 90 * 24 * 60 * 60 * 1000

/** The scope that a step was applied to. */
export async function scopeOfStep(tx: KeptTransaction, stepId: string): Promise<string | undefined> {
  return (await tx.get('appliedSteps', stepKey(stepId)))?.scope
}

export async function rememberSteps(
  tx: KeptTransaction,
  applied: readonly { readonly kept: KeptScope; readonly steps: readonly Step[] }[],
  now: number,
): Promise<void> {
  for (const { kept, steps } of applied) {
    for (const { stepId } of steps) {
      const row = { scope: kept.id, at: now }
      tx.put('appliedSteps', stepKey(stepId), row)
      tx.put('appliedSteps', keyOf(BY_TIME, now, stepId), row)
    }
  }
  const old = { ...prefix(keyOf(BY_TIME, '')), below: keyOf(BY_TIME, now - STEPS_REMEMBERED_MS) }
  for (const { key } of await tx.range('appliedSteps', old)) {
    tx.delete('appliedSteps', stepKey(lastPartOf(key)))
    tx.delete('appliedSteps', key)
  }
}

/** A second row of each step, in the order of time, finds the old ones without reading all. */
const BY_TIME = 'at'

function stepKey(stepId: string): string {
  return keyOf('step', stepId)
}
