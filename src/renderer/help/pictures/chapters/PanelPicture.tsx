/*
 * Shows one application twice, as a page of its own and in the panel beside it. Facts are not
 * passed, so the panel goes straight from the name to its tabs.
 */
import { VIEW, VIEWS } from '../mockNames.tsx'
import { MockPanel } from '../MockPanel.tsx'
import { Rows, Split } from '../mockParts.tsx'
import { MockScreen } from '../MockScreen.tsx'

const TABS = ['inspector.properties', 'tab.appearance', 'comments.title']

/**
 * Lifecycle and owner are written out in both halves and have to agree. On the page a row is a
 * list of parts: the lifecycle's colon stands apart so that its value remains a bare key, while
 * plain values carry the colon themselves.
 */
export const PanelPicture = () => (
  <MockScreen trail={VIEW} tabs={VIEWS} on={0} crop>
    <Split wide>
      <div className="mock-home">
        <div className="mock-title">Warehouse Management</div>
        <p>Runs the warehouse: receiving, slotting, picking and shipping.</p>
        <Rows
          title="inspector.properties"
          rows={[
            ['register.colLifecycle', ': ', 'lifecycle.live'],
            ['register.colOwner', ': Warehouse team'],
            ['register.colTechnology', ': Java'],
          ]}
        />
      </div>
      <MockPanel
        kind="kind.application"
        name="Warehouse Management"
        tabs={TABS}
        rows={[
          ['register.colLifecycle', 'lifecycle.live'],
          ['register.colOwner', 'Warehouse team'],
          ['+', 'inspector.more'],
        ]}
      />
    </Split>
  </MockScreen>
)
