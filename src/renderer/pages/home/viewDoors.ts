import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'

interface Door {
  readonly guide?: string
  readonly testId: string
}

/** By what the help and tests find the one view of a kind that an organisation has, or the press that makes it. */
export const VIEW_DOORS = {
  map: { guide: 'org.card.map', testId: 'open-map' },
  sheet: { guide: 'org.card.business', testId: 'open-business' },
  technology: { guide: 'org.card.landscape', testId: 'open-technology-landscape' },
} as const satisfies { readonly [kind: string]: Door }

/** The first view of such a kind is the one meant. */
export function doorOf({ id, kind }: StoredDiagram, views: readonly StoredDiagram[]): Door {
  const isMeant = Object.hasOwn(VIEW_DOORS, kind) && views.find((view) => view.kind === kind)?.id === id
  return isMeant ? VIEW_DOORS[kind as keyof typeof VIEW_DOORS] : { testId: `board-${id}` }
}
