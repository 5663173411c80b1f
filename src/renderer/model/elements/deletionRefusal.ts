import type { StoredModel } from '../kinds/workingModel.ts'

/** Why these elements cannot be deleted together: an application does not go without its components. */
export function deletionRefusal(
  { elements }: Pick<StoredModel, 'elements'>,
  elementIds: readonly string[],
): 'dialog.deleteComponentsFirst' | undefined {
  const going = new Set(elementIds)
  const applications = new Set(
    elements.filter(({ id, kind }) => kind === 'application' && going.has(id)).map(({ id }) => id),
  )
  const isLeftBehind = elements.some(
    ({ id, kind, parentId = '' }) => kind === 'component' && applications.has(parentId) && !going.has(id),
  )
  return isLeftBehind ? 'dialog.deleteComponentsFirst' : undefined
}
