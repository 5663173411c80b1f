/*
 * Keeps whole scopes as JSON texts in a key-value storage and brings older records to the present
 * form as they are read. A read parses and checks the text, then passes it through currentForm; a
 * record that fails the parse or the check counts as absent. A path may stand under the current
 * prefix or the legacy one, where a readable current text wins and a save drops the legacy text.
 * Writers can pass the revision they read, a fingerprint of the stored text, and are refused when
 * it has changed.
 */
import type { KeyValueStore } from '#renderer/host/browserStorage.ts'
import { ROOT_SCOPE, isSafeScopePath, isWithinScope } from '#renderer/model/kinds/scopePaths.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { isPlainRecord, isText } from '#renderer/model/lists/plainData.ts'
import { scopeMoved } from '#renderer/model/repositories/scopeWork.ts'
import {
  type ScopeSummary,
  type StoredScope,
  isStoredScope,
  summarise,
} from '#renderer/model/scopes/scopeSummary.ts'
import { NOT_LISTED, scopeTree, sortScopes } from '#renderer/model/treeIndex/scopeTree.ts'
import { fingerprint } from '#shared/files/fingerprint.ts'
import { byId } from '#shared/order.ts'
import { ShellError } from '#shared/words/shellError.ts'

import { isBeforeFormat4, migrateSnapshot } from './migrateSnapshot.ts'

/** A scope as earlier versions kept it: whole, under one key. */
export interface EarlierSnapshot extends StoredScope {
  /** Its pictures as data addresses; whatever stood there. */
  readonly imageLibrary?: unknown
  /**
   * Set by load and taken off again by save, so it does not enter the text it is made from.
   */
  readonly revision?: string
}

const SCOPE_PREFIX = 'tolmar.scope.'
const LEGACY_PROJECT_PREFIX = 'tolmar.project.'
const STORAGE_BUDGET_CHARS = 2_500_000

/** The paths of all scopes that earlier versions kept, whether or not they read. */
export function pathsIn(storage: KeyValueStore, prefix = SCOPE_PREFIX): readonly string[] {
  const paths = storage.keys().flatMap((key) => pathOfKey(key, prefix) ?? [])
  return [...new Set(paths)].toSorted(byId)
}

/**
 * Tries the given prefix first: tolmar.scope.a/b gives a/b, a foreign key undefined. A key that is
 * just a prefix gives an empty string, so callers compare with undefined and not for truth.
 */
function pathOfKey(key: string, prefix: string): string | undefined {
  const found = [prefix, LEGACY_PROJECT_PREFIX].find((each) => key.startsWith(each))
  return found && key.slice(found.length)
}

/** Whole scopes in the browser's texts, as earlier versions kept them. */
export class WebStorageScopeStore {
  readonly id = 'browser-storage'
  readonly #storage: KeyValueStore
  readonly #prefix: string
  /** The length of each text, counted once: what other tabs write later is not in it. */
  #lengths: Map<string, number> | undefined

  constructor(storage: KeyValueStore, prefix = SCOPE_PREFIX) {
    this.#storage = storage
    this.#prefix = prefix
  }

  async pressure(): Promise<{ readonly used: number; readonly budget: number }> {
    const used = [...this.#counted().values()].reduce((sum, length) => sum + length, 0)
    return { used, budget: STORAGE_BUDGET_CHARS }
  }

  /** The paths of the scopes that an earlier version wrote and nobody has saved since. */
  async outdated(): Promise<readonly string[]> {
    return this.#keys().flatMap((key) => {
      // Looks at the record as written, since #read would already have migrated the model and
      // hidden its age.
      const stored = this.#stored(key)
      if (!stored) return []
      const isOld = !key.startsWith(this.#prefix) || isBeforeFormat4({ ...stored.scope.model })
      return isOld ? [stored.path] : []
    })
  }

  async list(): Promise<ScopeSummary> {
    const root = scopeTree(this.#all().map(summarise))
    return root === NOT_LISTED ? root : { ...root, children: sortScopes(root.children) }
  }

  async models(): Promise<readonly { readonly path: string; readonly model: StoredModel }[]> {
    return this.#all().map(({ path, model }) => ({ path, model }))
  }

  async load(path: string): Promise<EarlierSnapshot | undefined> {
    if (!isSafeScopePath(path)) return undefined
    // A current text that does not read falls through to the legacy key. The revision then comes
    // from that same key, as in currentRevision, so save compares like with like.
    const key = this.#keysOf(path).find((each) => this.#read(each))
    const snapshot = key === undefined ? undefined : this.#read(key)
    const revision = key === undefined ? undefined : this.revisionAt(key)
    return snapshot && { ...snapshot, ...(revision !== undefined && { revision }) }
  }

  async save({ revision: _revision, ...snapshot }: EarlierSnapshot, expects?: string): Promise<void> {
    const { path } = snapshot
    if (!isSafeScopePath(path)) throw new ShellError('shell.badScopePath', { path: String(path) })
    // With a revision given, a scope that is gone is refused too; without one the save overwrites
    // whatever is there.
    if (expects !== undefined && expects !== this.currentRevision(path)) throw scopeMoved(path)

    const text = JSON.stringify({ ...snapshot, updatedAt: new Date().toISOString() })
    const key = `${this.#prefix}${path}`
    this.#storage.setItem(key, text)
    this.#counted().set(key, text.length)
    // Comes after the write, so if setItem throws, the legacy text is still there.
    this.#forget(`${LEGACY_PROJECT_PREFIX}${path}`)
  }

  async remove(path: string, expects?: string): Promise<void> {
    if (path === ROOT_SCOPE || !isSafeScopePath(path)) return
    const current = this.currentRevision(path)
    // Other than in save, a scope that is already gone is no conflict.
    if (expects !== undefined && current !== undefined && expects !== current) throw scopeMoved(path)
    for (const key of this.#keys()) {
      // The path comes from the key and not from the record, so texts that no longer parse are
      // removed as well.
      if (isWithinScope(pathOfKey(key, this.#prefix)!, path)) this.#forget(key)
    }
  }

  revisionAt(key: string): string | undefined {
    const text = this.#storage.getItem(key)
    // The text holds updatedAt, so saving equal content at another time gives another revision.
    return text ? fingerprint([text]) : undefined
  }

  currentRevision(path: string): string | undefined {
    const key = this.#keysOf(path).find((each) => this.#read(each))
    return key === undefined ? undefined : this.revisionAt(key)
  }

  #keysOf(path: string): readonly string[] {
    return [`${this.#prefix}${path}`, `${LEGACY_PROJECT_PREFIX}${path}`]
  }

  #keys(): readonly string[] {
    try {
      return this.#storage.keys().filter((key) => pathOfKey(key, this.#prefix) !== undefined)
    } catch {
      // A storage that throws is read as an empty one.
      return []
    }
  }

  /** Each scope once; what was saved last stands under the current prefix. */
  #all(): readonly EarlierSnapshot[] {
    const [current, legacy] = [true, false].map((isCurrent) =>
      this.#keys().filter((key) => key.startsWith(this.#prefix) === isCurrent),
    )
    // Legacy records go first because a Map keeps the last value for a repeated path, which is
    // then the current record, though at the place where the path first came.
    const read = [...legacy!, ...current!].flatMap((key) => this.#read(key) ?? [])
    return [...new Map(read.map((snapshot) => [snapshot.path, snapshot])).values()]
  }

  #read(key: string): EarlierSnapshot | undefined {
    const stored = this.#stored(key)
    return stored && currentForm(stored.scope, stored.path)
  }

  /** The record under a key as it was written, with the path that it names. */
  #stored(key: string): { readonly scope: StoredScope; readonly path: string } | undefined {
    try {
      // A missing key becomes an empty text, on which JSON.parse throws, so it ends as undefined
      // like a broken record.
      const scope: unknown = JSON.parse(this.#storage.getItem(key) ?? '')
      if (!isPlainRecord(scope) || !isStoredScope(scope)) return undefined
      const path = pathNamedIn(scope)
      return isSafeScopePath(path) ? { scope, path } : undefined
    } catch {
      return undefined
    }
  }

  #counted(): Map<string, number> {
    this.#lengths ??= new Map(this.#keys().map((key) => [key, this.#storage.getItem(key)?.length ?? 0]))
    return this.#lengths
  }

  #forget(key: string): void {
    try {
      this.#storage.removeItem(key)
      // Reached only when the removal worked; otherwise the length stays counted, as the text
      // stays in the storage.
      this.#counted().delete(key)
    } catch {
      // It goes with the next removal.
    }
  }
}

/** The oldest records name a group and a project instead of a path. */
function pathNamedIn({ path, ref }: { readonly path?: unknown; readonly ref?: unknown }): unknown {
  if (path !== undefined) return path
  return isPlainRecord(ref) ? `${String(ref.group)}/${String(ref.project)}` : undefined
}

/**
 * Builds a new record from named fields, so others fall away, and customerName leaves the model
 * before it is migrated. Optional fields that are absent are left out, not set to undefined.
 */
function currentForm(stored: EarlierSnapshot, path: string): EarlierSnapshot {
  const { customerName: _customerName, ...held } = stored.model as StoredModel & { customerName?: unknown }
  const { model } = migrateSnapshot({ model: held as StoredModel })
  const { kind, unitTypeId, client, links, imageLibrary, updatedAt } = stored
  return {
    path,
    model,
    activeDiagramId: stored.activeDiagramId ?? model.diagrams[0]?.id ?? '',
    logoLibrary: Array.isArray(stored.logoLibrary) ? stored.logoLibrary : [],
    ...(kind !== undefined && { kind }),
    ...(isText(unitTypeId) && unitTypeId !== '' && { unitTypeId }),
    ...(client !== undefined && { client }),
    ...(links !== undefined && { links }),
    ...(imageLibrary !== undefined && { imageLibrary }),
    ...(isText(updatedAt) && { updatedAt }),
  }
}
