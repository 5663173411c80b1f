import { type CSSProperties, type ReactNode, useId, useMemo, useRef } from 'react'

import type { UnitType } from '#renderer/model/kinds/unitType.ts'
import type { UnitTypeLanes } from '#renderer/model/organisation/unitTypeLanes.ts'

import { railBand, shapes, type SitsInEdge } from './laneLines.ts'
import type { Look } from './pickLooks.ts'
import type { RoleLine } from './roleLines.ts'
import { useMeasuredLines } from './useMeasuredLines.ts'

interface StructureLanesProps {
  readonly structure: UnitTypeLanes
  readonly label: string
  readonly organisation: { readonly name: string; readonly look?: Look }
  readonly laneLabel: (lane: number) => string
  readonly card: (type: UnitType) => ReactNode
  readonly lineLook?: (edge: SitsInEdge) => Look
  /** The reporting lines to draw over the cards. */
  readonly roleLines?: readonly RoleLine[]
  readonly 'data-guide'?: string
}

const NO_LINES: readonly RoleLine[] = []

/** Unit types from left to right, each to the right of all in which it may sit. */
export function StructureLanes(drawn: StructureLanesProps) {
  const { structure, organisation, lineLook, roleLines = NO_LINES } = drawn
  const stage = useRef<HTMLDivElement>(null)
  const lines = useMeasuredLines(stage, structure, roleLines)
  const band = useMemo(() => railBand(shapes(structure)), [structure])
  return (
    <div className="operating-lanes" role="group" aria-label={drawn.label} data-guide={drawn['data-guide']}>
      <div
        ref={stage}
        className="operating-stage"
        style={{ paddingTop: band, '--lanes': structure.lanes.length } as CSSProperties}
      >
        <svg className="operating-lines" aria-hidden>
          {lines.lanes.map(({ key, d, edge, shape }) => (
            <path
              key={key}
              d={d}
              data-shape={shape}
              data-look={lineLook?.(edge) ?? 'plain'}
              data-testid={`structure-line-${shape}`}
            />
          ))}
        </svg>
        <Lane heading={organisation.name} isRoot>
          <li className="operating-card" data-card="" data-look={organisation.look}>
            <strong className="operating-card__name">{organisation.name}</strong>
          </li>
        </Lane>
        {structure.lanes.map(({ lane, types }) => (
          <Lane key={lane} heading={drawn.laneLabel(lane)}>
            {types.map(drawn.card)}
          </Lane>
        ))}
        <svg className="operating-lines" data-over="" data-testid="structure-role-lines" aria-hidden>
          {lines.roles.map(({ key, kind, ambiguous, d, end }) => (
            <g
              key={key}
              data-kind={kind}
              data-ambiguous={ambiguous || undefined}
              data-testid={`structure-role-line-${kind}`}
            >
              <path d={d} />
              <circle cx={end.x} cy={end.y} r={3} />
            </g>
          ))}
        </svg>
      </div>
    </div>
  )
}

interface LaneProps {
  readonly heading: string
  /** Its only card says what the heading would. */
  readonly isRoot?: boolean
  readonly children: ReactNode
}

function Lane({ heading, isRoot = false, children }: LaneProps) {
  const id = useId()
  return (
    <div className="operating-lane" data-root={isRoot || undefined}>
      <h2 id={id} title={heading}>
        {isRoot ? <span className="kit-spoken">{heading}</span> : heading}
      </h2>
      <ul aria-labelledby={id}>{children}</ul>
    </div>
  )
}
