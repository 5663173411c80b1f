import { pickEdit } from '#renderer/kit/picker/pickEdit.tsx'
import { DASH, type InspectorRow } from '#renderer/kit/propertyRows/inspectorRow.ts'
import { hostingOf, mayBeHosted } from '#renderer/model/elements/hosting.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import { platformArchetypeOf } from '#renderer/model/kinds/relation.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'

import { fieldRow } from './fieldRow.tsx'
import type { TechnologyAnswers } from './inspectorArguments.ts'
import { modelNow } from './relationsNow.ts'
import type { RowsContext } from './rowsContext.ts'

export function runsSomewhere(kind: Element['kind']): boolean {
  return kind === 'application' || kind === 'component'
}

/** The platforms on which something can run, the places first. */
function hostingChoices({ elements }: StoredModel, technology?: TechnologyAnswers) {
  const held = new Set(elements.map(({ id }) => id))
  const isPlace = (platform: Element) => platformArchetypeOf(platform) === 'place'
  return {
    platforms: leading(
      elements.filter(({ kind }) => kind === 'platform'),
      isPlace,
    ),
    elsewhere: leading(
      (technology?.elsewhere ?? []).filter(({ id, kind }) => kind === 'platform' && !held.has(id)),
      ({ place = false }) => place,
    ),
  }
}

/** The same list, with those that are meant at its head. */
export function leading<Item>(items: readonly Item[], isMeant: (item: Item) => boolean): readonly Item[] {
  return [...items.filter(isMeant), ...items.filter((item) => !isMeant(item))]
}

export function hostingRow(ctx: RowsContext): InspectorRow | undefined {
  const { t, field, props } = ctx
  const { element, model } = field
  if (!runsSomewhere(element.kind)) return undefined
  const { platforms, elsewhere } = hostingChoices(model, props.technology)
  if (platforms.length + elsewhere.length === 0) return undefined

  const { platformIds, containers } = hostingOf(modelNow(model), element.id)
  const nameOf = (id: string) => [...platforms, ...elsewhere].find((each) => each.id === id)?.name ?? id
  const { hostedOn: there = [] } = props.saidElsewhere ?? {}
  if (!mayBeHosted(model.elements, element.id)) {
    const names = platformIds.map(nameOf).join(', ')
    return fieldRow(ctx, {
      key: 'runsOn',
      label: t('field.runsOn'),
      display: names
        ? t('field.runsOnContainers', { names, count: String(containers) })
        : there.map(nameOf).join(', ') || t('field.runsOnNothing'),
    })
  }

  const [here = ''] = platformIds
  const [first, ...others] = new Set([...platformIds, ...there])
  return fieldRow(ctx, {
    key: 'hostedOn',
    label: t('field.hostedOn'),
    help: t('field.hostedOnHelp'),
    value: here,
    display: first && nameOf(first),
    // Where it runs is for the scope to say that defines it.
    readOnly: first !== undefined && !here,
    empty: DASH,
    aside: others.length > 0 && t('field.hostedOnSeveral', { count: String(others.length) }),
    edit: pickEdit({
      label: t('field.hostedOn'),
      options: [
        { id: '', label: t('common.none') },
        ...platforms.map(({ id, name }) => ({ id, label: name })),
        ...elsewhere.map(({ id, name, where }) => ({
          id,
          label: name,
          detail: where,
          group: t('field.hostedOnElsewhere'),
        })),
      ],
    }),
    onCommit: (id) => {
      const standIn = elsewhere.some((each) => each.id === id) ? props.technology?.standInFor(id) : undefined
      field.actions.setHostedOn(element.id, id || undefined, standIn)
    },
  })
}
