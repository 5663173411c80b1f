import { pickEdit } from '#renderer/kit/picker/pickEdit.tsx'
import { PickerMany } from '#renderer/kit/picker/PickerMany.tsx'
import { DASH, type InspectorRow, present } from '#renderer/kit/propertyRows/inspectorRow.ts'
import type { RowEditor } from '#renderer/kit/propertyRows/RowEditing.tsx'
import { phaseOn } from '#renderer/model/elements/liveness.ts'
import { isStandIn } from '#renderer/model/elements/standIns.ts'
import { wouldCycle } from '#renderer/model/elements/wouldCycle.ts'
import type { LifecyclePhase } from '#renderer/model/kinds/lifecycle.ts'
import { PLATFORM_ARCHETYPE_LABEL, platformArchetypeOf } from '#renderer/model/kinds/relation.ts'
import { LIFECYCLE_ORDER, PLATFORM_ARCHETYPES } from '#shared/vocabulary.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { fieldRow, textRow } from './fieldRow.tsx'
import type { RowsContext } from './rowsContext.ts'
import { technologyChoices } from './technologyChoices.ts'

export const YES_OR_NO = { true: 'inspector.yes', false: 'inspector.no' } as const

/** What an element is and where it belongs. */
export function propertiesRows(ctx: RowsContext): readonly InspectorRow[] {
  const { kind } = ctx.field.element
  return present([
    ...technologyRows(ctx),
    lifecycleRow(ctx),
    kind === 'component' ? containerTechnologyRow(ctx) : undefined,
    kind === 'application' || kind === 'component' ? categoryRow(ctx) : undefined,
  ])
}

function technologyRows(ctx: RowsContext): readonly InspectorRow[] {
  const { element, model } = ctx.field
  const choices = technologyChoices(element, model)
  if (!choices.isTechnology) return []
  const isPlatform = element.kind === 'platform'
  return present([
    isPlatform ? archetypeRow(ctx) : sharedRow(ctx),
    isStandIn(element) ? undefined : partOfRow(ctx, choices.kin),
    isPlatform && choices.services.length > 0 ? realisesRow(ctx, choices) : undefined,
    choices.actors.length > 0 ? maintainedByRow(ctx, choices) : undefined,
  ])
}

type Choices = ReturnType<typeof technologyChoices>

function archetypeRow(ctx: RowsContext): InspectorRow {
  const { t, field } = ctx
  const archetype = platformArchetypeOf(field.element)
  return fieldRow(ctx, {
    key: 'archetype',
    writes: 'platformArchetype',
    label: t('field.platformArchetype'),
    help: t('field.platformArchetypeHelp'),
    value: archetype,
    display: t(PLATFORM_ARCHETYPE_LABEL[archetype]),
    edit: {
      options: PLATFORM_ARCHETYPES.map((value) => ({ value, label: t(PLATFORM_ARCHETYPE_LABEL[value]) })),
    },
    onCommit: (chosen) =>
      field.update({ platformArchetype: PLATFORM_ARCHETYPES.find((each) => each === chosen) }),
  })
}

function sharedRow(ctx: RowsContext): InspectorRow {
  const { t, field, props } = ctx
  const shared = field.element.shared === true
  return fieldRow(ctx, {
    key: 'shared',
    field: 'shared',
    writes: 'shared',
    label: t('field.shared'),
    help: t('field.sharedHelp'),
    value: String(shared),
    display: t(YES_OR_NO[`${shared}`]),
    after: <small>{sharedNote(shared, props.offeredBeyond, t)}</small>,
    edit: {
      options: [
        { value: 'true', label: t('inspector.yes') },
        { value: 'false', label: t('inspector.no') },
      ],
    },
    onCommit: (chosen) => field.update({ shared: chosen === 'true' || undefined }),
  })
}

/** Who uses a service beyond its own team, as far as the screen can tell. */
function sharedNote(shared: boolean, beyond: readonly string[] | undefined, t: Translate): string {
  if (shared || !beyond) return t('field.sharedHelp')
  return beyond.length > 0 ? t('field.sharedDerived', { names: beyond.join(', ') }) : t('field.sharedWithin')
}

function partOfRow(ctx: RowsContext, kin: Choices['kin']): InspectorRow {
  const { t, field } = ctx
  const { element, model } = field
  const nothing = t('field.partOfNothing')
  return fieldRow(ctx, {
    key: 'partOf',
    writes: 'parentId',
    label: t('field.partOf'),
    value: element.parentId ?? '',
    display: kin.find(({ id }) => id === element.parentId)?.name ?? nothing,
    edit: pickEdit({
      label: t('field.partOf'),
      options: [
        { id: '', label: nothing },
        ...kin.map(({ id, name }) => ({
          id,
          label: name,
          refused: wouldCycle(model.elements, element.id, id) ? t('field.parentCycle') : undefined,
        })),
      ],
    }),
    onCommit: (id) => field.update({ parentId: id || undefined }),
  })
}

function realisesRow(ctx: RowsContext, { services, realised }: Choices): InspectorRow {
  const { t, field } = ctx
  const write = (ids: readonly string[]) => field.actions.setRealises(field.element.id, ids)
  const named = services.map(({ id, name }) => ({ id, label: name }))
  const chosen = realised.map((id) => named.find((service) => service.id === id) ?? { id, label: id })
  return fieldRow(ctx, {
    key: 'realises',
    label: t('field.realises'),
    help: t('field.realisesHelp'),
    value: chosen.map(({ label }) => label).join(', '),
    empty: DASH,
    edit: (editor) => (
      <PickerMany
        label={t('field.realises')}
        chosen={chosen}
        options={named}
        onAdd={(id) => write([...realised, id])}
        onRemove={(gone) => write(realised.filter((id) => id !== gone))}
        onDone={endsEditing(editor)}
      />
    ),
  })
}

/** Ends an editor that writes by itself; a focus that has gone elsewhere stays there. */
export function endsEditing({ cancel, leave }: Pick<RowEditor, 'cancel' | 'leave'>) {
  return (focusGone: boolean) => (focusGone ? leave() : cancel())
}

function maintainedByRow(ctx: RowsContext, { actors, maintainer }: Choices): InspectorRow {
  const { t, field } = ctx
  const none = t('field.maintainedByNone')
  return fieldRow(ctx, {
    key: 'maintainedBy',
    label: t('field.maintainedBy'),
    value: maintainer,
    display: maintainer ? (actors.find(({ id }) => id === maintainer)?.name ?? maintainer) : none,
    edit: pickEdit({
      label: t('field.maintainedBy'),
      options: [{ id: '', label: none }, ...actors.map(({ id, name }) => ({ id, label: name }))],
    }),
    onCommit: (id) => field.actions.setMaintainedBy(field.element.id, id || undefined),
  })
}

const phaseWord = (phase: LifecyclePhase, t: Translate) => t(`lifecycle.${phase}`)

function lifecycleRow(ctx: RowsContext): InspectorRow {
  const { t, field, props } = ctx
  const { lifecycle } = field.element
  const shown = phaseOn(field.element, props.day)
  return fieldRow(ctx, {
    key: 'lifecycle',
    writes: 'lifecycle',
    label: t('field.lifecycle'),
    value: lifecycle,
    display: phaseWord(shown, t),
    aside: shown !== lifecycle && t('field.byItsDays'),
    edit: { options: LIFECYCLE_ORDER.map((phase) => ({ value: phase, label: phaseWord(phase, t) })) },
    onCommit: (chosen) => {
      const phase = LIFECYCLE_ORDER.find((each) => each === chosen)
      if (phase) field.update({ lifecycle: phase })
    },
  })
}

function containerTechnologyRow(ctx: RowsContext): InspectorRow {
  return textRow(ctx, 'technology', {
    key: 'containerTechnology',
    label: ctx.t('field.technology'),
    help: ctx.t('field.containerTechnologyHelp'),
    empty: DASH,
  })
}

function categoryRow(ctx: RowsContext): InspectorRow {
  const { t, field } = ctx
  const held = field.element.category ?? ''
  const categories = [...new Set(field.model.elements.flatMap(({ category }) => category || []))]
  const write = (category: string) => field.update({ category: category || undefined })
  return fieldRow(ctx, {
    key: 'category',
    writes: 'category',
    label: t('field.category'),
    value: held,
    empty: DASH,
    edit: pickEdit({
      label: t('field.category'),
      options: [
        ...(held ? [{ id: '', label: t('field.notSet') }] : []),
        ...categories.map((category) => ({ id: category, label: category })),
      ],
      onCreate: write,
    }),
    onCommit: write,
  })
}
