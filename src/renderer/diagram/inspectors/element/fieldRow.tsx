import { always, type InspectorRow, whenFilled } from '#renderer/kit/propertyRows/inspectorRow.ts'
import { PropertyRow, type PropertyRowProps } from '#renderer/kit/propertyRows/PropertyRow.tsx'
import type { Element } from '#renderer/model/kinds/element.ts'

import type { RowsContext } from './rowsContext.ts'

interface FieldRow extends Omit<PropertyRowProps, 'startOpen'> {
  readonly key: string
  /** The field that it writes. */
  readonly writes?: keyof Element
  /** Named where an empty row may be left out. */
  readonly filled?: boolean
}

/** A row of one field. Where only the scope that defines the element writes that field, it is read. */
export function fieldRow({ field }: RowsContext, { key, writes, filled, ...row }: FieldRow): InspectorRow {
  const isFixed = row.readOnly || (writes !== undefined && field.owned(writes))
  const node = (opening: boolean) => <PropertyRow {...row} startOpen={opening} readOnly={isFixed} />
  return filled === undefined
    ? always(key, row.label, node)
    : { ...whenFilled(key, row.label, filled, node), isFixed }
}

/** A row of a field that holds a text, which goes when it is emptied. */
export function textRow(
  ctx: RowsContext,
  writes: 'technology' | 'vendor',
  row: Pick<FieldRow, 'filled' | 'help' | 'key' | 'label'> & { readonly empty: string | undefined },
): InspectorRow {
  return fieldRow(ctx, {
    ...row,
    writes,
    value: ctx.field.element[writes],
    edit: 'text',
    onCommit: (text) => ctx.field.update({ [writes]: text.trim() || undefined }),
  })
}
