import type { CSSProperties, ReactNode } from 'react'

import { Card, type CardProps } from '../marks/Card.tsx'
import { DRAWN, type MarkKind } from '../marks/drawnMarks.tsx'
import { Mark } from '../marks/Mark.tsx'
import { Row, SampleRows } from './SampleRows.tsx'

const STATUSES = (
  <>
    <Mark kind="managed" /> Se <Mark kind="partial" /> Co <Mark kind="risk" /> Su
  </>
)

const CARDS: readonly CardProps[] = [
  { name: 'Meter register', marks: STATUSES },
  { name: 'Billing', sub: 'Tariffs and invoices', marks: STATUSES, selected: true },
  { name: 'Leak watch', sub: 'Finds what runs at night', neighbour: true, agentChanged: true },
  { name: 'Complaints log', sub: 'Letters and calls', marks: STATUSES, dimmed: true },
  { name: 'Consumption store', sub: 'Hourly values', planned: true },
  { name: 'Störungsmeldungsbearbeitungssystem Nord/Süd', rail: 'var(--lens-1)', marks: STATUSES },
  { name: 'Land register', over: 'Outside', about: 'Ministry of housing', body: 'Two lines of text' },
]

export function Cards() {
  return (
    <SampleRows title="Cards">
      {[
        { of: 'near', zoom: 1, distance: 'near' },
        { of: 'middle', zoom: 0.8, distance: 'middle' },
        { of: 'far', zoom: 0.5, distance: 'far' },
      ].map(({ of, zoom, distance }) => (
        <Row key={of} of={of}>
          <Canvas zoom={zoom} distance={distance}>
            {CARDS.map((card) => (
              <Card key={card.name} {...card} style={{ width: 180, minHeight: 110 }} />
            ))}
          </Canvas>
        </Row>
      ))}
    </SampleRows>
  )
}

function Canvas({ zoom, distance, children }: { zoom: number; distance: string; children: ReactNode }) {
  const style = { '--canvas-zoom': zoom, zoom, display: 'flex', flexWrap: 'wrap', gap: 24 } as CSSProperties
  return (
    <div data-distance={distance} style={style}>
      {children}
    </div>
  )
}

export function Marks() {
  return (
    <SampleRows title="Marks">
      <ul className="gallery__icons">
        {(Object.keys(DRAWN) as MarkKind[]).map((kind) => (
          <li key={kind}>
            <Mark kind={kind} /> <Mark kind={kind} size={12} /> {kind}
          </li>
        ))}
      </ul>
    </SampleRows>
  )
}
