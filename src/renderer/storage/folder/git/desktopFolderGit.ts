/*
 * Hands every request about a folder's history to the host, with the root path as first argument,
 * and gives back the promise of its answer. Nothing is cached or worked out on this side, so
 * results have the types and the meaning that the host gives them. Each promise goes through
 * `fromHost`, which turns a rejection whose message ends in a `shell.` key into a ShellError and
 * leaves other failures as they are.
 */
import { fromHost } from '../handles/crossedFromMain.ts'
import type { FolderGit, HostHistory, LogWanted } from './folderGit.ts'

/** The folder's own git, which the host runs. */
export class DesktopFolderGit implements FolderGit {
  readonly #git: HostHistory
  /**
   * The host's object is not bound to one folder, so each call has to name this one.
   */
  readonly #root: string

  constructor(git: HostHistory, root: string) {
    this.#git = git
    this.#root = root
  }

  keeping() {
    return fromHost(this.#git.isRepository(this.#root))
  }

  start() {
    return fromHost(this.#git.startHistory(this.#root))
  }

  readiness() {
    return fromHost(this.#git.readiness(this.#root))
  }

  changes() {
    return fromHost(this.#git.changes(this.#root))
  }

  commit(paths: readonly string[], message: string) {
    return fromHost(this.#git.commitPaths(this.#root, paths, message))
  }

  head() {
    return fromHost(this.#git.head(this.#root))
  }

  log(wanted: LogWanted) {
    return fromHost(this.#git.log(this.#root, wanted))
  }

  treeAt(sha: string, within: string) {
    return fromHost(this.#git.treeAt(this.#root, sha, within))
  }

  readAt(sha: string, paths: readonly string[]) {
    return fromHost(this.#git.readAt(this.#root, sha, paths))
  }

  blobsAt(at: readonly { readonly sha: string; readonly path: string }[]) {
    return fromHost(this.#git.blobsAt(this.#root, at))
  }

  texts(blobs: readonly string[]) {
    return fromHost(this.#git.texts(this.#root, blobs))
  }

  sizes(blobs: readonly string[]) {
    return fromHost(this.#git.sizes(this.#root, blobs))
  }

  tags() {
    return fromHost(this.#git.tags(this.#root))
  }

  tag(sha: string, name: string, message: string) {
    return fromHost(this.#git.tag(this.#root, sha, name, message))
  }
}
