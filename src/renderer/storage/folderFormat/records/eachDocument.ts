import { changedRecords } from '#renderer/model/analysis/changedRecord.ts'
import type { Decision } from '#renderer/model/kinds/decision.ts'
import type { Records } from '#renderer/model/kinds/recordLists.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'

/** Gives a Markdown text another form. The depth is the number of folders between the scope's folder and the file. */
export type Rewrite = (markdown: string, depth: number, earlier?: string) => string

const DEPTHS = {
  decisions: decisionDepth,
  transitions: () => 1,
  observations: () => 1,
  causes: () => 2,
  solutions: () => 2,
  experiments: () => 2,
} as const satisfies { readonly [L in keyof Records]?: (record: Records[L]) => number }

type WithBody = { readonly id: string; readonly body: string }

/** The model with each of its Markdown texts rewritten; what comes back alike stays the very same record. */
export function eachDocument(
  model: StoredModel,
  earlier: StoredModel | undefined,
  rewrite: Rewrite,
): StoredModel {
  const described = new Map(earlier?.elements.map(({ id, description }) => [id, description]))
  const elements = changedRecords(model.elements, (element) => {
    const { id, description } = element
    if (description === undefined) return element
    const next = rewrite(description, 1, described.get(id))
    return next === description ? element : { ...element, description: next }
  })

  const lists = Object.entries(DEPTHS).flatMap(([name, depthOf]) => {
    const list = name as keyof typeof DEPTHS
    const records: readonly WithBody[] | undefined = model[list]
    const before: readonly WithBody[] = earlier?.[list] ?? []
    if (!records) return []

    const bodies = new Map(before.map(({ id, body }) => [id, body]))
    const rewritten = changedRecords(records, (record) => {
      const body = rewrite(record.body, depthOf(record as Decision), bodies.get(record.id))
      return body === record.body ? record : { ...record, body }
    })
    return [[list, rewritten] as const]
  })
  return { ...model, elements, ...Object.fromEntries(lists) }
}

function decisionDepth({ subjectId }: Pick<Decision, 'subjectId'>): number {
  return subjectId ? 2 : 1
}
