import { nodesOf } from '#renderer/model/repositories/readScopes.ts'
import type { ScopeState, ScopeTree } from '#renderer/model/repositories/repositories.ts'
import { recordOf } from '#shared/files/jsonRecord.ts'
import { given } from '#shared/given.ts'
import { listIn, textIn } from '#shared/protocol/readFields.ts'

import { type AskedServer, ask } from '../copy/ask.ts'
import type { KeptCopy } from '../copy/keptCopy.ts'
import { readable, stateIn, treeIn } from './answersRead.ts'
import { joinedQuestions } from './joinedQuestions.ts'

export interface ScopeReadsSettings {
  readonly connection: AskedServer
  readonly kept: KeptCopy
}

/** Reads the tree and its scopes: what the page holds while somebody vouches for it, else what the server answers. */
export function scopeReads({ connection, kept }: ScopeReadsSettings) {
  const trees = joinedQuestions<ScopeTree>()
  const opens = joinedQuestions<ScopeState | undefined>()
  /** The addresses of which each question on its way will bring the scopes. */
  const owners = new Map<Promise<void>, ReadonlySet<string>>()
  const made = new Map<string, string>()

  async function askTree(isHeld = true): Promise<ScopeTree> {
    const mark = kept.mark()
    const etag = isHeld ? kept.treeTag() : undefined
    // Its tag stays while only the days of the last changes move on.
    const answer = await ask(connection, 'GET', '/api/tree', { uncached: true, ...given({ etag }) })
    if (answer.status === 304) {
      kept.vouchTree(mark)
      return kept.treeHeld() ?? askTree(false)
    }
    const tree = readable(treeIn(answer.body), 'tree')
    kept.keepTree(tree, answer.etag, mark)
    return tree
  }

  async function tree(): Promise<ScopeTree> {
    const mark = kept.mark()
    return kept.treeNow() ?? trees.ask('', `${mark.connection} ${mark.tree}`, () => askTree())
  }

  async function askState(id: string, held = kept.holding()): Promise<ScopeState | undefined> {
    const mark = kept.mark()
    const query = held === '' ? '' : `?held=${encodeURIComponent(held)}`
    const route = `/api/scope/${encodeURIComponent(id)}`
    const bringing = ask(connection, 'GET', `${route}/owners${query}`)
      .then(({ body }) => {
        for (const owner of listIn(recordOf(body).owners, stateIn)) kept.keepState(owner, mark)
      })
      // Each owner is then asked for where it is read.
      .catch(() => {})
      .finally(() => owners.delete(bringing))
    owners.set(bringing, new Set())

    const { status, body } = await ask(connection, 'GET', route + query)
    if (status === 404) {
      kept.gone(id)
      return undefined
    }
    const said = recordOf(body)
    for (const related of listIn(said.related, stateIn)) kept.keepState(related, mark)
    const revision = textIn(said.revision) ?? ''
    const sent = said.state === undefined ? undefined : readable(stateIn(said.state), 'scope')
    if (sent) kept.keepState(sent, mark)
    else kept.vouch(id, revision, mark)
    const state = sent ?? kept.stateHeld(id, revision)
    if (!state && held !== '') return askState(id, '')
    const read = readable(state, 'scope')
    if (owners.has(bringing))
      owners.set(bringing, new Set(read.model.elements.flatMap(({ ref }) => ref ?? [])))
    return read
  }

  async function state(id: string): Promise<ScopeState | undefined> {
    const address = addressOf(id)
    if (address !== undefined && kept.state(id) === undefined) {
      await Promise.all([...owners].flatMap(([bringing, of]) => (of.has(address) ? bringing : [])))
    }
    return (
      kept.state(id) ?? opens.ask(id, `${kept.mark().connection} ${kept.heardOf(id)}`, () => askState(id))
    )
  }

  function addressOf(id: string): string | undefined {
    const tree = kept.treeHeld()
    const known = kept.addressOf(id) ?? made.get(id)
    return known ?? (tree && nodesOf(tree.root).find((node) => node.id === id)?.address)
  }

  return {
    tree,
    state,
    addressOf,
    /** No answer names the new scope yet. */
    madeAt: (id: string, address: string) => void made.set(id, address),
    async recheckTree() {
      await trees.settled()
      if (kept.treeTag() !== undefined && !kept.treeNow()) await tree().catch(() => {})
    },
  }
}
