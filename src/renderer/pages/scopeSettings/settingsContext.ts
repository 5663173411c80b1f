import { createContext, use } from 'react'

import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import type { ScopeSummary } from '#renderer/model/scopes/scopeSummary.ts'
import type { SettingsApplied, SettingsLanded, SettingsPatch } from '#renderer/shell/parts/scopeSettings.ts'

/** The scope whose settings are up. */
export interface SettingsUp {
  readonly here: ScopeSummary
  /** As the scope is called in a sentence. */
  readonly name: string
  readonly readOnly: boolean
  /** Absent until it is read. */
  readonly model?: StoredModel
  write(patch: SettingsPatch, landed: SettingsLanded): Promise<SettingsApplied>
}

export const SettingsContext = createContext<SettingsUp | undefined>(undefined)

export function useSettings(): SettingsUp {
  const up = use(SettingsContext)
  if (!up) throw new Error('Only the settings of a scope ask for it.')
  return up
}
