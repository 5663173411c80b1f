import {
  CHECK_ACTIONS,
  CHECK_CATEGORIES,
  CHECK_WEIGHTS,
  type CheckAction,
  type CheckCategory,
  type CheckKey,
  type CheckWeight,
} from './checkCatalogue.ts'

/** The field on which the page of an element opens for a finding. */
export const CHECK_FIELD: { readonly [Check in CheckKey]?: string } = {
  'check.lineOutlivesEnd': 'validUntil',
  'check.applicationUnowned': 'owner',
  'check.applicationOwnerNamed': 'owner',
  'check.unattributed': 'owner',
  'check.offeredNotShared': 'shared',
  'check.successorMissing': 'successor',
  'check.successorTooLate': 'successor',
}

const labelled = <Name extends string, Label>(names: readonly Name[], labelOf: (name: Name) => Label) =>
  Object.fromEntries(names.map((name) => [name, labelOf(name)])) as { readonly [N in Name]: Label }

export const CHECK_WEIGHT_LABEL: {
  readonly [Weight in CheckWeight]: { readonly name: string; readonly about: string }
} = labelled(CHECK_WEIGHTS, (weight) => ({
  name: `check.weight.${weight}`,
  about: `check.weight.${weight}.about`,
}))

export const CHECK_CATEGORY_LABEL: { readonly [Category in CheckCategory]: string } = labelled(
  CHECK_CATEGORIES,
  (category) => `check.category.${category}`,
)

export const CHECK_ACTION_LABEL: { readonly [Action in CheckAction]: string } = labelled(
  CHECK_ACTIONS,
  (action) => `check.action.${action}`,
)
