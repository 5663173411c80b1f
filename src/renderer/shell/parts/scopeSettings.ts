import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import type { ScopeLink } from '#renderer/model/scopes/scopeLinks.ts'
import type { TypeChoice } from '#renderer/model/scopes/typeChoice.ts'

/** What a person changed of a scope's settings. A field that is absent stays as it is. */
export interface SettingsPatch extends Partial<
  Pick<StoredModel, 'defaultAspectConfig' | 'defaultAuthor' | 'description' | 'name'>
> {
  readonly client?: string
  readonly links?: readonly ScopeLink[]
  readonly type?: TypeChoice
  /** The scope under which it is to stand. */
  readonly parent?: string
}

/** What follows once the change is written. */
export interface SettingsLanded {
  /** In place of the usual words. */
  readonly said?: { readonly message: string; readonly severity: 'success' | 'warning' }
  /** Names the change where it can be taken back. */
  readonly undo?: string
  /** What the person saw in the fields that they changed: what others have written there since stays. */
  readonly saw?: SettingsPatch
  /** They have been told of that, and keep their own. */
  readonly keepsOwn?: boolean
  /** The id of the scope. */
  readonly scope?: string | undefined
  /** Whether the field still stands there with what was typed. */
  readonly isOpen?: () => boolean
}

/** `refusal` names the write that is kept for another try. `isPassed`: others have written something else there. */
export type SettingsApplied =
  | { readonly ok: true }
  | { readonly ok: false; readonly refusal?: number; readonly isPassed?: true }
