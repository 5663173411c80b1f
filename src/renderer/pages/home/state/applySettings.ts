import { isWithinScope, parentScope, ROOT_SCOPE, scopePathLabel } from '#renderer/model/kinds/scopePaths.ts'
import { stepsSummary } from '#renderer/model/refusedWrites/stepsSummary.ts'
import { countWrite, keepFailed } from '#renderer/model/repositories/countWrite.ts'
import {
  describeScopeAt,
  headerCommands,
  type ScopeHeader,
} from '#renderer/model/repositories/describeScopeAt.ts'
import { nodesOf, summaryOf } from '#renderer/model/repositories/readScopes.ts'
import { refusalOf } from '#renderer/model/repositories/refusalTags.ts'
import type { Repositories, ScopeRepository } from '#renderer/model/repositories/repositories.ts'
import { repositoryBeneath, storeBehind } from '#renderer/model/repositories/watchRepositories.ts'
import { afterMove } from '#renderer/model/scopes/carryAddresses.ts'
import type { Carry } from '#renderer/model/scopes/carryModel.ts'
import { typeChosen } from '#renderer/model/scopes/typeChoice.ts'
import type { MovedScope } from '#renderer/model/treeIndex/moveScopeUnder.ts'
import { flattenScopes } from '#renderer/model/treeIndex/scopeTree.ts'
import { isTopic, topicFiledUnder, TOPICS_PLACE } from '#renderer/model/treeIndex/topics.ts'
import { fileScopeUnder, notCarriedSaid } from '#renderer/records/scopeFields/fileScopeUnder.ts'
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

/** Writes what a scope says of itself, files it elsewhere where that is asked for, and tells the person. */
export async function applySettings(
  given: SettingsGiven,
  path: string,
  patch: SettingsPatch,
  landed: SettingsLanded = {},
): Promise<SettingsApplied> {
  const { failed, home, treeChanged, goHome } = given
  const writing = countWrite(given.repositories.scopes, writeSettings(given, path, patch, landed))
  const written = await writing.catch((cause: unknown) => ({ cause }))
  // What was written before a move was refused stands.
  treeChanged()
  if ('cause' in written) {
    const { cause } = written
    failed('organisation.settings', cause, cause instanceof ShellError ? cause.key : 'group.saveFailed')
    const refusal = refusalOf(cause)
    return { ok: false, ...(refusal !== undefined && { refusal }) }
  }
  if ('isPassed' in written) return { ok: false, isPassed: true }

  const { moved } = written
  if (moved) {
    const carry = afterMove(path, moved.to)
    given.moved(carry)
    if (home !== undefined && isWithinScope(home, path)) goHome(carry(home))
  }
  tellApplied(given, path, patch, { ...written, said: landed.said })
  return { ok: true }
}

interface WrittenSettings {
  /** The name of the scope until then. */
  readonly before: string | undefined
  readonly moved: MovedScope | undefined
}

async function writeSettings(
  given: SettingsGiven,
  path: string,
  patch: SettingsPatch,
  landed: SettingsLanded,
): Promise<WrittenSettings | { readonly isPassed: true }> {
  const { repositories, s, keep } = given
  const { scopes } = repositories
  const header = headerOf(path, patch)
  // A type is one choice in two fields, of which each side would keep half.
  const { type: _, ...saw } = landed.saw ?? {}
  const seen = { saw: headerOf(path, saw), keepsOwn: landed.keepsOwn }
  const describe: Describes = (where, at) => describeScopeAt(where, at, header, seen)
  const keepUnwritten = (cause: unknown) => keepWords(given, { cause, header, landed, describe })

  const all = flattenScopes(summaryOf(await scopes.tree().catch(keepUnwritten)))
  if (Object.keys(header).length > 0) {
    const store = landed.scope === undefined ? scopes : repositoryBeneath(scopes)
    const described = await describe(store, path).catch(keepUnwritten)
    if (!described) throw new ShellError('shell.scopeGone')
    const { changed, isPassed, ...step } = described
    if (isPassed) return { isPassed }
    if (landed.undo !== undefined && changed.length > 0) keep({ ...step, name: landed.undo })
  }
  const parent = filedTo(path, patch, all)
  const isMoved = path !== ROOT_SCOPE && parent !== (parentScope(path) ?? ROOT_SCOPE)
  return {
    before: all.find((scope) => scope.path === path)?.name,
    moved: isMoved ? await fileScopeUnder(repositories, path, parent, s) : undefined,
  }
}

type Describes = (scopes: ScopeRepository, path: string) => ReturnType<typeof describeScopeAt>

interface Unwritten {
  readonly cause: unknown
  readonly header: ScopeHeader
  readonly landed: SettingsLanded
  readonly describe: Describes
}

/**
 * The words of a field wait for another try, since it may go and take them along. That try goes by what the person saw:
 * once others have written something else there, the person hears of it, and a field that is still there asks them.
 */
function keepWords(
  { repositories: { scopes }, notify, s }: SettingsGiven,
  { cause, header, landed, describe }: Unwritten,
): never {
  const { scope: id, isOpen, undo = '' } = landed
  const summary = stepsSummary(headerCommands(header))
  if (id !== undefined) keepFailed(scopes, { cause, scopeIds: [id], summary, retry })
  throw cause

  async function retry(): Promise<boolean> {
    const beneath = repositoryBeneath(scopes)
    // By then it may stand elsewhere, and another one in its place.
    const scope = nodesOf((await beneath.tree()).root).find((each) => each.id === id)
    const described = scope && (await describe(beneath, scope.address))
    if (described?.isPassed === false) return true
    // No other try would land either, but the field would lose its words with this one.
    const refusal = refusalOf(cause)
    const isAsked = described && isOpen?.()
    if (refusal !== undefined && !isAsked) storeBehind(scopes)?.forget(refusal)
    notify(described ? s('settings.passed', { what: undo }) : s('shell.scopeGone'), 'warning')
    return false
  }
}

function tellApplied(
  { notify, nameOfScope, s }: SettingsGiven,
  path: string,
  patch: SettingsPatch,
  { before, moved, said }: WrittenSettings & { readonly said: SettingsLanded['said'] },
): void {
  const name = patch.name?.trim() || before || scopePathLabel(path)
  const left = moved && notCarriedSaid(moved, nameOfScope, s)
  if (left !== undefined) notify(left, 'warning')
  else if (said) notify(said.message, said.severity)
  else if (moved) notify(s('settings.moved', { name }), 'success')
  else if (before && name !== before) notify(s('group.renamed', { name }), 'success')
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
