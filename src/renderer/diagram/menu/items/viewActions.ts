import type { Translate } from '#shared/words/interpolate.ts'

export type ViewActionId =
  | 'delete'
  | 'duplicate'
  | 'duplicateAsOf'
  | 'history'
  | 'open'
  | 'rename'
  | 'settings'

export interface ViewAction {
  readonly id: ViewActionId
  readonly label: string
  readonly danger?: true
}

/** What may be done to a view from where it is offered. */
export interface ViewFacts {
  readonly canOpen?: boolean
  readonly canRename?: boolean
  readonly canConfigure?: boolean
  readonly canDuplicate?: boolean
  readonly canDuplicateAsOf?: boolean
  readonly canHistory?: boolean
  readonly canDelete?: boolean
}

/** What can be done to a view, in one order wherever it is offered. */
export function viewActions(facts: ViewFacts, t: Translate): readonly ViewAction[] {
  const offered = (may: boolean | undefined, action: ViewAction) => (may ? [action] : [])
  return [
    ...offered(facts.canOpen, { id: 'open', label: t('menu.openView') }),
    ...offered(facts.canRename, { id: 'rename', label: t('menu.renameDiagram') }),
    ...offered(facts.canConfigure, { id: 'settings', label: t('menu.diagramSettings') }),
    ...offered(facts.canDuplicate, { id: 'duplicate', label: t('menu.duplicateDiagram') }),
    ...offered(facts.canDuplicate && facts.canDuplicateAsOf, {
      id: 'duplicateAsOf',
      label: t('menu.duplicateDiagramAsOf'),
    }),
    ...offered(facts.canHistory, { id: 'history', label: t('common.history') }),
    ...offered(facts.canDelete, { id: 'delete', label: t('menu.deleteDiagram'), danger: true }),
  ]
}
