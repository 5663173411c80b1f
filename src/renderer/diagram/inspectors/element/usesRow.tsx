import { PickerMany } from '#renderer/kit/picker/PickerMany.tsx'
import type { PickerOption } from '#renderer/kit/picker/pickerRows.ts'
import type { InspectorRow } from '#renderer/kit/propertyRows/inspectorRow.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import { platformArchetypeOf } from '#renderer/model/kinds/relation.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { fieldRow } from './fieldRow.tsx'
import { leading, runsSomewhere } from './hostingRow.tsx'
import type { TechnologyAnswers } from './inspectorArguments.ts'
import { endsEditing } from './propertyRows.tsx'
import { modelNow, targetsOf } from './relationsNow.ts'
import type { RowsContext } from './rowsContext.ts'
import { useUsesPicker } from './useUsesPicker.ts'

const GROUP_WORDS = {
  chosen: 'field.usesChosen',
  here: 'field.usesHere',
  elsewhere: 'field.hostedOnElsewhere',
} as const

interface Usable {
  readonly id: string
  readonly name: string
  readonly group: keyof typeof GROUP_WORDS
  readonly where?: string | undefined
  readonly platform: boolean
}

/** What an element uses, and what it could use. */
function usesChoices(
  element: Element,
  model: StoredModel,
  technology: TechnologyAnswers | undefined,
  t: Translate,
) {
  const { elsewhere = [], chosen } = technology ?? {}
  const heldIds = heldIdsOf(model)
  const here = model.elements
    .filter((other) => other.id !== element.id && isUsable(other))
    .map(({ id, name, kind }): Usable => ({ id, name, group: 'here', platform: kind === 'platform' }))
  // An id that the model holds is left out, or it would be offered twice. A platform passes when
  // it has no place, another kind when it is shared; a platform with a place stays out even if it
  // is shared.
  const beyond = elsewhere
    .filter(({ id, kind, shared, place }) => !heldIds.has(id) && (kind === 'platform' ? !place : shared))
    .map(({ id, name, kind, where }): Usable => ({
      id,
      name,
      group: 'elsewhere',
      where,
      platform: kind === 'platform',
    }))
  // A chosen entry changes group, and its words replace where it is. The test is against
  // undefined, so an empty text still counts as chosen.
  const usable = [...here, ...beyond].map((each): Usable => {
    const words = chosen?.get(each.id)
    return words === undefined ? each : { ...each, group: 'chosen', where: words }
  })
  return {
    usesIds: targetsOf(modelNow(model), 'uses', element.id),
    usable: leading(usable, ({ group }) => group === 'chosen'),
    heldIds,
    // The model's own name comes first, then the name from elsewhere, then the bare id, so a line
    // to something unknown keeps a label. The detail is left out when there is nothing to note.
    pill: (id: string): PickerOption => {
      const held = model.elements.find((each) => each.id === id)
      const there = elsewhere.find((each) => each.id === id)
      const note = there && [there.shared && t('field.usesShared'), there.where].filter(Boolean).join(' · ')
      return { id, label: held?.name ?? there?.name ?? id, ...(note && { detail: note }) }
    },
  }
}

function heldIdsOf({ elements }: Pick<StoredModel, 'elements'>): ReadonlySet<string> {
  return new Set(elements.map(({ id }) => id))
}

function isUsable(element: Element): boolean {
  if (element.kind === 'platform') return platformArchetypeOf(element) === 'service'
  return element.kind === 'platformService'
}

/** This scope's own records of what it does not hold yet. */
function standInsFor(
  ids: readonly string[],
  heldIds: ReadonlySet<string>,
  standInFor: TechnologyAnswers['standInFor'],
): readonly Element[] {
  return ids.filter((id) => !heldIds.has(id)).flatMap((id) => standInFor(id) ?? [])
}

export function usesRow(ctx: RowsContext): InspectorRow | undefined {
  const { t, field, props } = ctx
  const { element, model, readOnly } = field
  if (!runsSomewhere(element.kind)) return undefined
  const { usesIds, usable, pill } = usesChoices(element, model, props.technology, t)
  // What is used both here and elsewhere is named once.
  const used = [...new Set([...usesIds, ...(props.saidElsewhere?.uses ?? [])])]
  // An unused row stays as long as something can be picked; read only, or with nothing to offer,
  // it goes.
  if (used.length === 0 && (readOnly || usable.length === 0)) return undefined

  return fieldRow(ctx, {
    key: 'uses',
    'data-guide': 'record.uses',
    label: t('field.uses'),
    help: t('field.usesHelp'),
    value: used.map((id) => pill(id).label).join(', '),
    empty: t('field.usesNothing'),
    edit: (editor) => <UsesEditor key={element.id} ctx={ctx} onDone={endsEditing(editor)} />,
  })
}

interface UsesEditorProps {
  readonly ctx: RowsContext
  readonly onDone: (focusGone: boolean) => void
}

/** Gathers what is picked, and writes it all in one step once the editor goes. */
function UsesEditor({ ctx: { t, field, props }, onDone }: UsesEditorProps) {
  const { element, model, actions } = field
  const { usesIds, usable, heldIds, pill } = usesChoices(element, model, props.technology, t)
  // Runs as the editor goes, and not at all if the picks leave the stored list as it was.
  const { pending, add, remove } = useUsesPicker(usesIds, (ids) => {
    const standIns = standInsFor(ids, heldIds, (id) => props.technology?.standInFor(id))
    actions.setUses(element.id, ids, standIns)
  })
  return (
    <PickerMany
      label={t('field.usesPick')}
      placeholder={t('field.usesSearch')}
      chosen={pending.map(pill)}
      options={usable.map(({ id, name, group, where, platform }) => ({
        id,
        label: name,
        group: t(GROUP_WORDS[group]),
        detail: [platform && t('field.usesPlatform'), where].filter(Boolean).join(' · ') || undefined,
      }))}
      onAdd={add}
      onRemove={remove}
      onDone={onDone}
    />
  )
}
