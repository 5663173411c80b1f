import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import type { Translate } from '#shared/words/interpolate.ts'

/** The board to which the way up from the inside of an application leads: where the person came from, else one that shows it. */
export function levelUpOf(
  { diagrams }: Pick<StoredModel, 'diagrams'>,
  { kind, applicationElementId }: StoredDiagram,
  cameFrom: string | undefined,
): StoredDiagram | undefined {
  if (kind !== 'container') return undefined
  return (
    diagrams.find(({ id }) => id === cameFrom) ??
    diagrams.find(
      (board) => board.kind === 'layer7' && board.members.some(({ id }) => id === applicationElementId),
    )
  )
}

/** A view as it is spoken of: the inside of an application goes by the name of that application. */
export function viewWord({ elements }: Pick<StoredModel, 'elements'>, view: StoredDiagram): string {
  const application = elements.find(({ id }) => id === view.applicationElementId)
  return application?.name ?? view.name
}

export function viewTitle(model: Pick<StoredModel, 'elements'>, view: StoredDiagram, t: Translate): string {
  return view.kind === 'container' ? t('c4.containerTitle', { name: viewWord(model, view) }) : view.name
}

interface Insides {
  readonly id: string
  /** That of the application. */
  readonly name: string
}

/** The boards inside the applications that stand on a landscape. */
export function containerEntries(model: StoredModel, viewId: string): readonly Insides[] {
  const landscape = model.diagrams.find(({ id }) => id === viewId)
  if (landscape?.kind !== 'layer7') return []
  const shown = new Set(landscape.members.map(({ id }) => id))
  return model.diagrams
    .filter(({ kind, applicationElementId = '' }) => kind === 'container' && shown.has(applicationElementId))
    .map((view) => ({ id: view.id, name: viewWord(model, view) }))
}
