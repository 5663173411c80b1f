/*
 * Draws a static details panel from its props: kind and name, then optional facts and tabs, then
 * rows of label and value. All words but the name go through Say.
 */
import { Fragment } from 'react'

import { type Said, Say } from './mockParts.tsx'

interface MockPanelProps {
  kind: Said
  name: string
  facts?: readonly Said[]
  /** The first one is chosen. */
  tabs?: readonly Said[]
  /**
   * The label is also the React key, so no two rows of a panel may share one.
   */
  rows: readonly (readonly [label: Said, value: Said])[]
}

/** The details at the side of a screen. */
export function MockPanel({ kind, name, facts, tabs, rows }: MockPanelProps) {
  // Facts and tabs are left out with their wrappers when not given. React writes data-on as "true"
  // or "false", so styles have to test the value and not just the attribute.
  return (
    <div className="mock-panel">
      <small>
        <Say k={kind} />
      </small>
      <strong>{name}</strong>
      {facts && (
        <small>
          {facts.map((fact) => (
            <Say key={fact} k={fact} />
          ))}
        </small>
      )}
      {tabs && (
        <div className="mock-panel__tabs">
          {tabs.map((tab, at) => (
            <span key={tab} className="mock-tab" data-on={at === 0}>
              <Say k={tab} />
            </span>
          ))}
        </div>
      )}
      <div className="mock-panel__rows">
        {rows.map(([label, value]) => (
          <Fragment key={label}>
            <Say k={label} />
            <Say k={value} />
          </Fragment>
        ))}
      </div>
    </div>
  )
}
