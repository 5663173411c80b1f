import type { Element } from '#renderer/model/kinds/element.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import type { PosterDrawing } from '../posterTypes.ts'

/** What is written on the tile of a function, each a text of names. */
export interface TileFacts {
  readonly apps: string
  readonly units: string
  /** The applications of the domain to which it was handed. */
  readonly via: string
  /** Who answers for it, where the tile says so. */
  readonly label?: TileLabel
}

interface TileLabel {
  /** One name and a count: what somebody has just dropped on a tile must not hide behind an ellipsis. */
  readonly first: string
  readonly more: number
  readonly all: string
  readonly kind: 'nobody' | 'others' | 'units'
}

type Drawn = Pick<PosterDrawing, 'domains' | 'labels' | 'lens' | 'nameOf' | 'on' | 'who'>

export function tileFacts({ id, scopes = [] }: Element, drawn: Drawn, t: Translate): TileFacts {
  const { domains, labels, lens, nameOf, on, who } = drawn
  const [domain] = scopes
  const names = on.ownCoverage(id).assignedTo.map(nameOf)
  const [first = t('sheet.lens.who.nobody'), ...others] = names
  const isUnits = !who || who.units(id).length > 0
  return {
    apps: on.coverage(id).supportedBy.map(nameOf).join(', '),
    units: names.join(', '),
    via:
      domain === undefined || !domains
        ? ''
        : domains
            .applicationsIn(domain)
            .map(({ name }) => name)
            .join(', '),
    ...((lens === 'who' || labels.has(id)) && {
      label: {
        first,
        more: others.length,
        all: names.join(', ') || first,
        kind: names.length === 0 ? 'nobody' : isUnits ? 'units' : 'others',
      },
    }),
  }
}
