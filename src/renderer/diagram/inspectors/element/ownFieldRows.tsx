import { Fragment } from 'react'

import { withDay } from '#renderer/kit/fields/dayMap.ts'
import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'
import { pickEdit } from '#renderer/kit/picker/pickEdit.tsx'
import {
  empty,
  type InspectorRow,
  present,
  type Surface,
  whenFilled,
} from '#renderer/kit/propertyRows/inspectorRow.ts'
import { PropertyRow } from '#renderer/kit/propertyRows/PropertyRow.tsx'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import type { Certainty } from '#renderer/model/kinds/certainty.ts'
import { DATED_PHASES, datesInOrder } from '#renderer/model/kinds/lifecycle.ts'
import { transitionsForElement } from '#renderer/model/plans/planElements.ts'
import { transitionLabel } from '#renderer/model/plans/planStatus.ts'
import { CERTAINTIES } from '#shared/vocabulary.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { replaceOf } from './elementMenu.ts'
import { fieldRow, textRow } from './fieldRow.tsx'
import { ownerRow } from './ownerRow.tsx'
import { YES_OR_NO } from './propertyRows.tsx'
import type { RowsContext } from './rowsContext.ts'

/** What is on record of an element. Beside a board, what nobody filled in is left out. */
export function recordRows(ctx: RowsContext): readonly InspectorRow[] {
  const { t, field, surface } = ctx
  const { kind, vendor, technology, certainty } = field.element
  const isApplication = kind === 'application'
  return present([
    ownerRow(ctx),
    isApplication
      ? textRow(ctx, 'vendor', {
          key: 'vendor',
          filled: Boolean(vendor),
          label: t('field.vendor'),
          empty: empty(ctx),
        })
      : undefined,
    isApplication
      ? textRow(ctx, 'technology', {
          key: 'technology',
          filled: Boolean(technology),
          label: t('field.technology'),
          empty: empty(ctx),
        })
      : undefined,
    isApplication || kind === 'actor' ? outsideRow(ctx) : undefined,
    ...DATED_PHASES.map((phase) => dateRow(ctx, phase)),
    successorRow(ctx),
    certaintyRow({
      t,
      surface,
      value: certainty,
      readOnly: field.owned('certainty'),
      write: (said) => field.update({ certainty: said }),
    }),
  ])
}

function outsideRow(ctx: RowsContext): InspectorRow {
  const { t, field } = ctx
  const { outside = false, partyId } = field.element
  // An owner inside the organisation stays the owner.
  const party = field.model.elements.find(({ id }) => id === partyId)
  const within = { outside: undefined, ...(party?.outside && { partyId: undefined }) }
  return fieldRow(ctx, {
    key: 'outside',
    writes: 'outside',
    filled: outside,
    label: t('field.outside'),
    value: String(outside),
    display: t(YES_OR_NO[`${outside}`]),
    edit: {
      options: [
        { value: 'false', label: t('inspector.no') },
        { value: 'true', label: t('inspector.yes') },
      ],
    },
    onCommit: (chosen) => field.update(chosen === 'true' ? { outside: true } : within),
  })
}

function dateRow(ctx: RowsContext, phase: (typeof DATED_PHASES)[number]): InspectorRow {
  const { t, field, language } = ctx
  const dates = field.element.lifecycleDates
  const day = dates?.[phase] ?? ''
  return fieldRow(ctx, {
    key: `date-${phase}`,
    writes: 'lifecycleDates',
    filled: day !== '',
    label: t(`field.date.${phase}`),
    value: day,
    display: day ? formatDay(day, language) : undefined,
    empty: empty(ctx),
    edit: 'date',
    check: (next) => (datesInOrder(withDay(dates, phase, next)) ? undefined : t('command.datesOutOfOrder')),
    onCommit: (next) => field.update({ lifecycleDates: withDay(dates, phase, next) }),
  })
}

function successorRow(ctx: RowsContext): InspectorRow {
  const { t, field, props } = ctx
  const { id: elementId, kind, successorId = '' } = field.element
  const onReplace = replaceOf(props)
  const kin = field.model.elements.filter((other) => other.kind === kind && other.id !== elementId)
  return fieldRow(ctx, {
    key: 'successor',
    field: 'successor',
    'data-guide': 'record.replace',
    writes: 'successorId',
    filled: successorId !== '',
    label: t('field.successor'),
    value: successorId,
    display: kin.find(({ id }) => id === successorId)?.name,
    empty: empty(ctx),
    action: onReplace && {
      label: t('field.replace'),
      always: true,
      onPress: () => onReplace(elementId),
    },
    edit: pickEdit({
      label: t('field.successor'),
      options: [{ id: '', label: t('field.notSet') }, ...kin.map(({ id, name }) => ({ id, label: name }))],
    }),
    onCommit: (id) => field.update({ successorId: id || undefined }),
  })
}

interface CertaintyRow {
  readonly t: Translate
  readonly surface: Surface
  readonly value: Certainty | undefined
  readonly readOnly: boolean
  readonly write: (certainty: Certainty | undefined) => void
}

/** How sure a record is; lines have one too. */
export function certaintyRow({ t, surface, value, readOnly, write }: CertaintyRow): InspectorRow {
  const label = t('field.certainty')
  const unsaid = t('certainty.unsaid')
  const row = whenFilled('certainty', label, value !== undefined, (opening) => (
    <PropertyRow
      label={label}
      help={t('certainty.help')}
      startOpen={opening}
      readOnly={readOnly}
      value={value ?? ''}
      display={value && t(`certainty.${value}`)}
      empty={empty({ surface }) ?? unsaid}
      edit={{
        options: [
          { value: '', label: unsaid },
          ...CERTAINTIES.map((certainty) => ({ value: certainty, label: t(`certainty.${certainty}`) })),
        ],
      }}
      onCommit={(chosen) => write(CERTAINTIES.find((certainty) => certainty === chosen))}
    />
  ))
  return { ...row, isFixed: readOnly }
}

export function plansRow(ctx: RowsContext): InspectorRow | undefined {
  const { t, field, props } = ctx
  const plans = transitionsForElement(props.plans?.list ?? [], field.element.id)
  if (plans.length === 0) return undefined
  return fieldRow(ctx, {
    key: 'plans',
    label: t('inspector.plans'),
    display: plans.map((plan, at) => (
      <Fragment key={plan.id}>
        {at > 0 && ' '}
        <PanelLink onPress={() => props.plans?.onOpen(plan.id)}>
          {transitionLabel(plan)} {plan.title}
        </PanelLink>
      </Fragment>
    )),
  })
}
