import { Fragment, type ReactNode } from 'react'

interface MockPanelProps {
  kind: ReactNode
  name: string
  facts?: ReactNode
  /** The first one is chosen. */
  tabs?: readonly ReactNode[]
  rows: readonly (readonly [label: ReactNode, value: ReactNode])[]
}

/** The details at the side of a screen. */
export function MockPanel({ kind, name, facts, tabs, rows }: MockPanelProps) {
  return (
    <div className="mock-panel">
      <small>{kind}</small>
      <strong>{name}</strong>
      {facts && <small>{facts}</small>}
      {tabs && (
        <div className="mock-panel__tabs">
          {tabs.map((tab, at) => (
            <span key={at} className="mock-tab" data-on={at === 0}>
              {tab}
            </span>
          ))}
        </div>
      )}
      <div className="mock-panel__rows">
        {rows.map(([label, value], at) => (
          <Fragment key={at}>
            <span>{label}</span>
            <span>{value}</span>
          </Fragment>
        ))}
      </div>
    </div>
  )
}
