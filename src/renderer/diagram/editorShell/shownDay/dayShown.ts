import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'

/** A look without a day shows today, also where the view has a saved day. */
export type Looks = Readonly<Record<string, { readonly day?: string }>>

type DatedView = Pick<StoredDiagram, 'asOf' | 'id'>

/** The day on which a view is shown; nothing for today. */
export function shownAsOf({ id, asOf }: DatedView, looks: Looks): string | undefined {
  const look = looks[id]
  return look ? look.day : asOf
}

/** Whether the person looks at the view on another day than its own. */
export function isLookingAway(view: Pick<StoredDiagram, 'id'> | undefined, looks: Looks): boolean {
  return view !== undefined && looks[view.id] !== undefined
}
