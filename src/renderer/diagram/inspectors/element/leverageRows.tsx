import { useEffect, useState } from 'react'

import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'
import { type InspectorRow, present } from '#renderer/kit/propertyRows/inspectorRow.ts'
import { Menu } from '#renderer/kit/surfaces/Menu.tsx'
import { type DescribedLeverage, describeLeverage, leverageOf } from '#renderer/model/technology/leverage.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { fieldRow } from './fieldRow.tsx'
import { hostingRow, runsSomewhere } from './hostingRow.tsx'
import type { ShowOnDoor } from './inspectorArguments.ts'
import { modelNow } from './relationsNow.ts'
import type { RowsContext } from './rowsContext.ts'
import { usesRow } from './usesRow.tsx'

/** Where an element runs, what it uses, and what it leans on through that. */
export function runsOnRows(ctx: RowsContext): readonly InspectorRow[] {
  return present([hostingRow(ctx), usesRow(ctx), leveragesRow(ctx)])
}

function leveragesRow(ctx: RowsContext): InspectorRow | undefined {
  const { t, field, props } = ctx
  const { element, model } = field
  if (!runsSomewhere(element.kind)) return undefined
  const { showOnTechnology: door } = props
  const nameOf = (id: string) => model.elements.find((each) => each.id === id)?.name
  const leverage = props.leverage ?? describeLeverage(leverageOf(modelNow(model), element.id), nameOf)
  const words = leverageText(leverage, t)
  if (words === '' && !door) return undefined
  return fieldRow(ctx, {
    key: 'leverages',
    label: t('field.leverages'),
    value: words,
    empty: t('field.runsOnNothing'),
    after: door && <ShowOnLink door={door} elementId={element.id} label={t('field.showOnLandscape')} />,
  })
}

function leverageText({ services, platforms }: DescribedLeverage, t: Translate): string {
  const said = services.map((service) => {
    const behind = service.platforms.map(({ name }) => name).join(', ')
    const implied = service.implied ? ` ${t('field.leveragesImplied')}` : ''
    return `${service.name}${behind && ` (${behind})`}${implied}`
  })
  return [...said, ...platforms.map(({ name }) => name)].join(' · ')
}

interface ShowOnLinkProps {
  readonly door: ShowOnDoor
  readonly elementId: string
  readonly label: string
}

/** Leads to the technology landscapes that show an element, as soon as one is known. */
function ShowOnLink({ door, elementId, label }: ShowOnLinkProps) {
  const [anchor, setAnchor] = useState<HTMLElement | null>(null)
  const [open, setOpen] = useState(false)
  useEffect(() => door.want(elementId), [door, elementId])
  const places = door.places(elementId)
  const [only] = places
  if (!only) return null

  const choose = () => (places.length === 1 ? door.open(elementId, only.key) : setOpen(true))
  return (
    <span ref={setAnchor}>
      <PanelLink onPress={choose}>{label} ›</PanelLink>
      <Menu
        open={open}
        anchorEl={anchor}
        label={label}
        items={places.map(({ key, view, scope }) => ({
          label: view,
          detail: scope,
          onSelect: () => door.open(elementId, key),
        }))}
        onClose={() => setOpen(false)}
      />
    </span>
  )
}
