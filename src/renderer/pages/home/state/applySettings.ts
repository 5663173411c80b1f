import { isWithinScope, parentScope, ROOT_SCOPE, scopePathLabel } from '#renderer/model/kinds/scopePaths.ts'
import { describeScopeAt, type ScopeHeader } from '#renderer/model/repositories/describeScopeAt.ts'
import { holdWrite } from '#renderer/model/repositories/holdWrite.ts'
import { summaryOf } from '#renderer/model/repositories/readScopes.ts'
import { refusalOf } from '#renderer/model/repositories/refusalTags.ts'
import type { Repositories } from '#renderer/model/repositories/repositories.ts'
import { afterMove } from '#renderer/model/scopes/carryAddresses.ts'
import type { Carry } from '#renderer/model/scopes/carryModel.ts'
import { typeChosen } from '#renderer/model/scopes/typeChoice.ts'
import { fileTopicsPlace } from '#renderer/model/treeIndex/fileTopicsPlace.ts'
import { type MovedScope, moveScopeUnder } from '#renderer/model/treeIndex/moveScopeUnder.ts'
import { flattenScopes } from '#renderer/model/treeIndex/scopeTree.ts'
import { isTopic, topicFiledUnder, TOPICS_PLACE } from '#renderer/model/treeIndex/topics.ts'
import type { Notify } from '#renderer/shell/notices/useToasts.ts'
import type { SettingsApplied, SettingsLanded, SettingsPatch } from '#renderer/shell/parts/scopeSettings.ts'
import type { Failed } from '#renderer/shell/parts/useShellServices.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { ShellError } from '#shared/words/shellError.ts'

import type { HomeSteps } from './useHomeSteps.ts'

export interface SettingsGiven {
  readonly repositories: Pick<Repositories, 'index' | 'scopes'>
  readonly notify: Notify
  readonly failed: Failed
  readonly s: Translate
  /** The home that is looked at, where no scope is open. */
  readonly home: string | undefined
  nameOfScope(path: string): string
  treeChanged(): void
  goHome(path: string): void
  /** Told once a scope stands elsewhere. */
  moved(carry: Carry): void
  readonly keep: HomeSteps['keep']
}

/** Writes what a scope says of itself, and files it elsewhere where that is asked for. */
export async function applySettings(
  given: SettingsGiven,
  path: string,
  patch: SettingsPatch,
  landed: SettingsLanded = {},
): Promise<SettingsApplied> {
  const { repositories, notify, failed, s, home, nameOfScope, treeChanged, goHome, keep } = given
  const { scopes } = repositories
  let moved: MovedScope | undefined
  let before: string | undefined
  try {
    const listing = summaryOf(await scopes.tree())
    const all = flattenScopes(listing)
    before = all.find((scope) => scope.path === path)?.name
    const parent = filedTo(path, patch, all)
    const header = headerOf(path, patch)
    if (Object.keys(header).length > 0) {
      // A type is one choice in two fields, of which each side would keep half.
      const { type: _, ...saw } = landed.saw ?? {}
      const seen = { saw: headerOf(path, saw), keepsOwn: landed.keepsOwn }
      const described = await holdWrite(scopes, describeScopeAt(scopes, path, header, seen))
      if (!described) throw new ShellError('shell.scopeGone')
      const { changed, isPassed, ...step } = described
      if (isPassed) {
        treeChanged()
        return { ok: false, isPassed }
      }
      if (landed.undo !== undefined && changed.length > 0) keep({ ...step, name: landed.undo })
    }
    if (path !== ROOT_SCOPE && parent !== (parentScope(path) ?? ROOT_SCOPE)) {
      if (parent === TOPICS_PLACE) await fileTopicsPlace(scopes, s('topics.title'))
      moved = await holdWrite(scopes, moveScopeUnder(scopes, repositories.index, path, parent))
      if (!moved) throw new ShellError('shell.scopeGone')
    }
  } catch (cause) {
    // What was written before the move was refused stands.
    treeChanged()
    failed('organisation.settings', cause, cause instanceof ShellError ? cause.key : 'group.saveFailed')
    const refusal = refusalOf(cause)
    return { ok: false, ...(refusal !== undefined && { refusal }) }
  }

  treeChanged()
  if (moved) {
    const carry = afterMove(path, moved.to)
    given.moved(carry)
    if (home !== undefined && isWithinScope(home, path)) goHome(carry(home))
  }
  const name = patch.name?.trim() || before || scopePathLabel(path)
  const left = moved?.notCarried ?? []
  if (left.length > 0) {
    const named = left.map(({ scope }) => nameOfScope(scope)).join(', ')
    notify(s('settings.movedNotCarried', { scopes: named }), 'warning')
  } else if (landed.said) notify(landed.said.message, landed.said.severity)
  else if (moved) notify(s('settings.moved', { name }), 'success')
  else if (before && name !== before) notify(s('group.renamed', { name }), 'success')
  return { ok: true }
}

/** Topics stand together, wherever somebody makes a scope one. */
function filedTo(
  path: string,
  { parent = parentScope(path) ?? ROOT_SCOPE, type }: SettingsPatch,
  scopes: Parameters<typeof isTopic>[1],
): string {
  const becomesTopic = type === 'kind:topic' && path !== TOPICS_PLACE && !isTopic(path, scopes)
  return becomesTopic ? topicFiledUnder(scopes, parent) : parent
}

/** Only the fields given are written; one that says nothing is taken away. */
function headerOf(path: string, { parent: _, type, ...said }: SettingsPatch): ScopeHeader {
  return {
    ...said,
    ...('name' in said && { name: said.name?.trim() || scopePathLabel(path) }),
    ...(type !== undefined && typeChosen(type)),
  }
}
