import type { PlatformTree } from '../elements/hosting.ts'
import { type DateFinding, findings } from '../plans/dateFindings.ts'
import type { IndexedModel } from '../repositories/indexedModel.ts'

type Tree = Required<PlatformTree>

interface Checked {
  readonly today: string
  readonly found: readonly DateFinding[]
  /** Whether the other scopes still answer as they did. */
  isSameIn(tree: Tree): boolean
}

const checked = new WeakMap<IndexedModel, Checked>()

/** What the dates of a scope leave open. After an edit only the scopes are checked anew that it touches. */
export function datesChecked(model: IndexedModel, today: string, tree: Tree): readonly DateFinding[] {
  const known = checked.get(model)
  if (known?.today === today && known.isSameIn(tree)) return known.found

  const parents = new Map<string, string | undefined>()
  const retired = new Map<string, string | undefined>()
  const found = findings({
    model,
    today,
    platformTree: {
      parentOf: (id) => noted(parents, id, tree.parentOf(id)),
      retiredOf: (id) => noted(retired, id, tree.retiredOf(id)),
    },
  })
  checked.set(model, {
    today,
    found,
    isSameIn: (now) =>
      Array.from(parents).every(([id, parent]) => now.parentOf(id) === parent) &&
      Array.from(retired).every(([id, day]) => now.retiredOf(id) === day),
  })
  return found
}

function noted(answers: Map<string, string | undefined>, id: string, answer: string | undefined) {
  answers.set(id, answer)
  return answer
}
