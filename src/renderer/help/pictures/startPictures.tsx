import type { ComponentType } from 'react'

import { Card } from '#renderer/kit/marks/Card.tsx'
import { Mark } from '#renderer/kit/marks/Mark.tsx'

import { PLACES, SCOPE, START_TREE, VIEW, VIEWS } from './mockNames.tsx'
import { MockPanel } from './MockPanel.tsx'
import { Btn, Canvas, Rows, Say, Split, ViewBar } from './mockParts.tsx'
import { MockScreen, Status, Trail } from './MockScreen.tsx'

function Home({ marked, crop }: { marked?: boolean; crop?: boolean }) {
  return (
    <div className="mock-home" data-crop={crop || undefined}>
      <div className="mock-title">Warehouse</div>
      <p>Receiving, slotting, picking and shipping.</p>
      <Rows title="org.viewsHere" rows={['Application landscape', 'Organisation chart']} marked={marked} />
      <Rows
        title="org.keptHere"
        rows={[
          ['common.decisions', ' · 2'],
          ['common.observations', ' · 3'],
        ]}
      />
    </div>
  )
}

const WINDOW = { trail: SCOPE, tabs: PLACES, tree: START_TREE } as const

const WhatFor = () => (
  <MockScreen {...WINDOW}>
    <Home crop />
  </MockScreen>
)

/** Where the numbers of the picture stand: over the way back, the tabs, the tree and the details. */
const CALLOUTS = [
  { top: 6, left: 4 },
  { top: 37, left: 330 },
  { top: 90, left: 120 },
  { top: 70, right: 14 },
]

const TheFrame = () => (
  <div className="mock-callouts">
    <MockScreen {...WINDOW}>
      <Split>
        <Home />
        <MockPanel
          kind="kind.application"
          name="Dispatch"
          rows={[['register.colLifecycle', 'lifecycle.live']]}
        />
      </Split>
    </MockScreen>
    {CALLOUTS.map((place, at) => (
      <b key={at} style={place} data-crop={at < 3 || undefined}>
        {at + 1}
      </b>
    ))}
  </div>
)

const OpenAView = () => (
  <MockScreen {...WINDOW}>
    <Home marked />
  </MockScreen>
)

const AddAndConnect = () => (
  <MockScreen trail={VIEW} tabs={VIEWS.slice(0, 1)} on={0}>
    <ViewBar>
      <strong data-crop data-mark>
        <Say k="shell.add" />
      </strong>
      <Say k="bar.arrange" />
      <Say k="landscape.show" />
    </ViewBar>
    <Split>
      <Canvas crop>
        <Card name="Order Management" sub={<Say k="lifecycle.live" />} marks={<Mark kind="managed" />} />
        <Card name="Route Optimiser" sub={<Say k="lifecycle.planned" />} selected />
        <p>routes · REST</p>
      </Canvas>
      <MockPanel
        kind="kind.application"
        name="Route Optimiser"
        rows={[
          ['register.colLifecycle', 'lifecycle.planned'],
          ['register.colOwner', 'Planning team'],
        ]}
      />
    </Split>
  </MockScreen>
)

const SEEN = [
  ['OB-0001', 'Quoted one price, billed another'],
  ['OB-0002', 'Two delivery estimates for one parcel'],
  ['OB-0003', 'Handover to the carrier waits a day'],
] as const

const RecordOne = () => (
  <MockScreen trail={SCOPE} tabs={PLACES} on={1}>
    <ViewBar
      items={['observation.stageSeen', 'observation.stageWhy', 'observation.stageSolve']}
      on="observation.stageSeen"
    >
      {/* With room for the ring, which may be what reaches furthest. */}
      <span data-crop style={{ paddingInlineEnd: 12 }}>
        <span data-mark>
          <Btn primary k="observation.new" />
        </span>
      </span>
    </ViewBar>
    <div className="mock-rows">
      {SEEN.map(([number, title]) => (
        <div key={number}>
          <span data-crop>
            <strong>{number}</strong> {title}
          </span>
        </div>
      ))}
    </div>
  </MockScreen>
)

const GoNext = () => (
  <div className="mock" style={{ width: 376, height: 96 }} data-crop>
    <div className="mock-bar">
      <Trail names={['Warehouse']} />
      <b />
      <Status />
      <span className="mock-help" data-mark>
        ?
      </span>
      <span>
        <Say k="frame.help" /> ▾
      </span>
    </div>
    <div className="mock-main">
      <kbd>F1</kbd> <Say k="frame.helpHere" /> · <kbd>?</kbd> <Say k="frame.shortcutsTitle" />
    </div>
  </div>
)

/** A picture for each step of getting started. */
export const START_PICTURES: readonly ComponentType[] = [
  WhatFor,
  TheFrame,
  OpenAView,
  AddAndConnect,
  RecordOne,
  GoNext,
]
