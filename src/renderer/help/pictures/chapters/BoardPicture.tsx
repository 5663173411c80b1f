/*
 * Shows a board with one card selected and the details of that card at its side. Split holds the
 * canvas and the panel, and the bar stands above both.
 */
import { Card } from '#renderer/kit/marks/Card.tsx'
import { Mark } from '#renderer/kit/marks/Mark.tsx'

import { VIEW, VIEWS } from '../mockNames.tsx'
import { MockPanel } from '../MockPanel.tsx'
import { Canvas, Say, Split, ViewBar } from '../mockParts.tsx'
import { MockScreen } from '../MockScreen.tsx'

const BAR = ['bar.add', 'bar.arrange', 'landscape.show', 'kit.colour', 'kit.day']
/**
 * MockPanel marks the first entry as chosen, so the order matters here.
 */
const TABS = ['inspector.properties', 'tab.appearance', 'comments.title']

/**
 * Nothing ties the panel to the selected card: the name "Dispatch" and its lifecycle are written
 * in both places and have to be changed together. Two marks on a card need a fragment, as marks
 * takes one node.
 */
export const BoardPicture = () => (
  <MockScreen trail={VIEW} tabs={VIEWS} on={0} crop>
    <ViewBar items={BAR} />
    <Split>
      <Canvas>
        <p>Order to delivery</p>
        <Card
          name="Order Management"
          sub={<Say k="lifecycle.live" />}
          marks={
            <>
              <Mark kind="managed" />
              <Mark kind="partial" />
            </>
          }
        />
        <Card name="Dispatch" sub={<Say k="lifecycle.live" />} marks={<Mark kind="managed" />} selected />
        <Card name="Rating (legacy)" sub={<Say k="lifecycle.retiring" />} marks={<Mark kind="risk" />} />
        <p>routes · REST</p>
      </Canvas>
      <MockPanel
        kind="kind.application"
        name="Dispatch"
        facts={['lifecycle.live', ' · 6 · 1']}
        tabs={TABS}
        rows={[
          ['register.colLifecycle', 'lifecycle.live'],
          ['register.colOwner', 'Warehouse team'],
          ['register.colCategory', 'Planning'],
        ]}
      />
    </Split>
  </MockScreen>
)
