import { pickEdit } from '#renderer/kit/picker/pickEdit.tsx'
import type { PickerOption } from '#renderer/kit/picker/pickerRows.ts'
import { empty, type InspectorRow } from '#renderer/kit/propertyRows/inspectorRow.ts'
import { applicationOwner, ownerPatch } from '#renderer/model/elements/applicationOwner.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import { isBlankRef } from '#renderer/model/kinds/personReference.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { unitNames } from '#renderer/model/organisation/unitNames.ts'
import { personEdit } from '#renderer/records/people/personEdit.tsx'

import { fieldRow } from './fieldRow.tsx'
import type { Party } from './inspectorArguments.ts'
import { applicationOwnerWords, ownerText } from './ownerWords.ts'
import type { RowsContext } from './rowsContext.ts'

/** Who answers for an element: a person, or for an application the unit that it belongs to. */
export function ownerRow(ctx: RowsContext): InspectorRow {
  return ctx.field.element.kind === 'application' ? unitRow(ctx) : personRow(ctx)
}

function personRow(ctx: RowsContext): InspectorRow {
  const { t, field, names, props } = ctx
  const { element } = field
  const owner = isBlankRef(element.owner) ? props.answeredBy?.owner : element.owner
  const value = owner === undefined || isBlankRef(owner) ? '' : names.text(owner)
  const found = foundOwner(ctx)
  return fieldRow(ctx, {
    key: 'owner',
    field: 'owner',
    writes: 'owner',
    filled: value !== '' || found !== undefined,
    label: t('field.owner'),
    value,
    empty: found ?? empty(ctx),
    edit: personEdit({
      label: t('field.owner'),
      value: owner,
      onChange: (next) => field.update({ owner: next }),
    }),
  })
}

function unitRow(ctx: RowsContext): InspectorRow {
  const { t, field, names, props } = ctx
  const { element, model } = field
  const { here, above, unknown } = partyChoices(element, model, props.parties)
  const owner = applicationOwner(element)
  const found = foundOwner(ctx)
  const words = applicationOwnerWords(element, { ...props, elements: model.elements, names })

  const options: readonly PickerOption[] = [
    ...(owner.kind === 'none' ? [] : [{ id: '', label: t('owner.nobody') }]),
    ...here.map(({ id, name }) => ({ id, label: unitNames(model.elements).get(id) ?? name })),
    ...above.map(({ id, name, where }) => ({ id, label: name, group: where })),
    ...(unknown === undefined ? [] : [{ id: unknown, label: unknown }]),
  ]
  return fieldRow(ctx, {
    key: 'owner',
    field: 'owner',
    'data-guide': 'record.party',
    readOnly: field.owned('partyId') && field.owned('owner'),
    filled: words !== '' || found !== undefined,
    label: t('field.owner'),
    help: t('owner.help'),
    // A named owner is a value too, or taking it away would change nothing.
    value: owner.kind === 'unit' ? owner.unitId : words,
    display: words || undefined,
    empty: found ?? empty(ctx),
    aside: owner.kind === 'named' && t('owner.notAUnit'),
    edit: pickEdit({
      label: t('field.owner'),
      placeholder: t('owner.placeholder'),
      options,
      createLabel: (name) => t('owner.useName', { name }),
      onCreate: (name) => field.update(ownerPatch({ name })),
    }),
    onCommit: (unit) => field.update(ownerPatch(unit ? { unit } : undefined)),
  })
}

/** The units to which an application can belong. */
function partyChoices(
  { id: elementId, partyId }: Element,
  { elements }: StoredModel,
  parties: readonly Party[] = [],
) {
  const held = new Set(elements.map(({ id }) => id))
  const here = elements.filter(({ id, kind }) => kind === 'actor' && id !== elementId)
  const above = parties.filter(({ id }) => !held.has(id))
  const isOffered = [...here, ...above].some(({ id }) => id === partyId)
  return { here, above, unknown: partyId && !isOffered ? partyId : undefined }
}

function foundOwner({ field, names, t, props }: RowsContext): string | undefined {
  return isBlankRef(field.element.owner) ? ownerText(field.element, names, t, props.answeredBy) : undefined
}
