import { apply } from '#renderer/model/allCommands/applyCommand.ts'
import type { Command } from '#renderer/model/commands/command.ts'
import { isWithinScope, parentScope, ROOT_SCOPE, scopePathLabel } from '#renderer/model/kinds/scopePaths.ts'
import { fromArrays } from '#renderer/model/kinds/workingModel.ts'
import { same } from '#renderer/model/lists/sameData.ts'
import { changeScope } from '#renderer/model/repositories/changeScopes.ts'
import { holdWrite } from '#renderer/model/repositories/holdWrite.ts'
import { type ScopeSnapshot, summaryOf } from '#renderer/model/repositories/readScopes.ts'
import { refusalOf } from '#renderer/model/repositories/refusalTags.ts'
import type { Repositories } from '#renderer/model/repositories/repositories.ts'
import { afterMove } from '#renderer/model/scopes/carryAddresses.ts'
import type { Carry } from '#renderer/model/scopes/carryModel.ts'
import { normaliseLinks } from '#renderer/model/scopes/scopeLinks.ts'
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
    const step = await holdWrite(scopes, writeSettings(scopes, path, patch))
    if (step && landed.undo !== undefined) keep({ ...step, name: landed.undo })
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

/** Answers the way back; nothing where there was nothing to write. */
async function writeSettings(scopes: Repositories['scopes'], path: string, patch: SettingsPatch) {
  const commands = settingsCommands(path, patch)
  if (commands.length === 0) return undefined
  let back: readonly Command[] = []
  const scope = await changeScope(scopes, path, (read) => {
    back = commands.map((command) => wayBack(read, command))
    return commands
  })
  if (!scope) throw new ShellError('shell.scopeGone')
  const isPassed = (now: ScopeSnapshot) => !commands.every(({ patch }) => says(now, patch))
  return { scope: scope.id, back, isPassed }
}

function says(scope: ScopeSnapshot, patch: object): boolean {
  const held = new Map<string, unknown>(Object.entries({ ...scope, ...scope.model }))
  return Object.entries(patch).every(([field, value]) => same(held.get(field) ?? null, value ?? null))
}

function wayBack(read: ScopeSnapshot, command: SettingsCommand): Command {
  if (command.type === 'project.settings') {
    const answer = apply(fromArrays(read.model), command)
    if (!answer.ok) throw new ShellError(answer.reason)
    return answer.inverse
  }
  const held = new Map<string, unknown>(Object.entries(read))
  const patch = Object.keys(command.patch).map((field) => [field, held.get(field) ?? null])
  return { type: command.type, patch: Object.fromEntries(patch) }
}

type SettingsCommand = Command & { readonly patch: object }

const said = (text: string | undefined) => text?.trim() || undefined

/** Only the fields given are written; one that says nothing is taken away. */
function settingsCommands(path: string, patch: SettingsPatch): readonly SettingsCommand[] {
  const { name, description, defaultAuthor, client, links = [], type } = patch
  const model = {
    ...('name' in patch && { name: said(name) ?? scopePathLabel(path) }),
    ...('description' in patch && { description: said(description) }),
    ...('defaultAuthor' in patch && { defaultAuthor: said(defaultAuthor) }),
    ...('defaultAspectConfig' in patch && { defaultAspectConfig: patch.defaultAspectConfig }),
  }
  const kept = normaliseLinks(links)
  const scope = {
    ...('client' in patch && { client: said(client) ?? null }),
    ...('links' in patch && { links: kept.length > 0 ? kept : null }),
    ...(type !== undefined && typeChosen(type)),
  }
  return [
    { type: 'project.settings', patch: model },
    { type: 'scope.describe', patch: scope },
  ].filter((command) => Object.keys(command.patch).length > 0)
}
