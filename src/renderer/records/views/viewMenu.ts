import type { MenuAct } from '#renderer/kit/surfaces/menuEntries.ts'
import type { Translate } from '#shared/words/interpolate.ts'

/** What can be done to a view. What is absent is not offered. */
export interface ViewActs {
  readonly open?: (() => void) | undefined
  readonly rename?: (() => void) | undefined
  readonly settings?: (() => void) | undefined
  readonly duplicate?: (() => void) | undefined
  /** Duplicates it as it stands on a day to be chosen. */
  readonly duplicateAsOf?: (() => void) | undefined
  readonly history?: (() => void) | undefined
  readonly remove?: (() => void) | undefined
}

const LABELS = {
  open: 'menu.openView',
  rename: 'menu.renameDiagram',
  settings: 'menu.diagramSettings',
  duplicate: 'menu.duplicateDiagram',
  duplicateAsOf: 'menu.duplicateDiagramAsOf',
  history: 'common.history',
  remove: 'menu.deleteDiagram',
} as const satisfies Readonly<Record<keyof ViewActs, string>>

/** The entries for a view, in one order wherever they are offered. */
export function viewMenu(acts: ViewActs, t: Translate): readonly MenuAct[] {
  return (Object.keys(LABELS) as (keyof ViewActs)[]).flatMap((name) => {
    const onSelect = acts[name]
    return onSelect ? [{ label: t(LABELS[name]), onSelect, ...(name === 'remove' && { final: true }) }] : []
  })
}
