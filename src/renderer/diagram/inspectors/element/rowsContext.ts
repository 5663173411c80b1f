import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { Surface } from '#renderer/kit/propertyRows/inspectorRow.ts'
import { fieldEdit } from '#renderer/model/commands/command.ts'
import type { Patch } from '#renderer/model/commands/recordChanges.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import type { PersonNames } from '#renderer/model/people/personNames.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'
import type { Translate } from '#shared/words/interpolate.ts'
import type { Language } from '#shared/words/languages.ts'

import type { ElementInspectorProps } from './inspectorArguments.ts'

/** What every row of an element is drawn from, beside a board and on the element's own page. */
export interface RowsContext {
  readonly props: ElementInspectorProps
  readonly field: InspectorField
  readonly surface: Surface
  readonly t: Translate
  readonly language: Language
  readonly names: PersonNames
}

/** The way of a row to read and write a field. */
export interface InspectorField extends Pick<
  ElementInspectorProps,
  'actions' | 'element' | 'model' | 'readOnly'
> {
  /** Whether only the scope that defines the element writes this. */
  owned(field: keyof Element): boolean
  /** Each call is one undo step. */
  update(patch: Patch<Element>): void
  /** Calls in a row for one field are one undo step. */
  typed(field: string, patch: Patch<Element>): void
}

export function useCtx(props: ElementInspectorProps, surface: Surface): RowsContext {
  const { t, language } = useStrings()
  const names = usePersonNames()
  return { props, field: inspectorField(props, props.owned?.fields), surface, t, language, names }
}

export function inspectorField(
  {
    element,
    model,
    readOnly,
    actions,
  }: Pick<ElementInspectorProps, 'actions' | 'element' | 'model' | 'readOnly'>,
  ownedFields: readonly (keyof Element)[] = [],
): InspectorField {
  return {
    element,
    model,
    readOnly,
    actions,
    owned: (field) => ownedFields.includes(field),
    update: (patch) => void actions.updateElement(element.id, patch),
    typed: (field, patch) => void actions.updateElement(element.id, patch, fieldEdit(element.id, field)),
  }
}
