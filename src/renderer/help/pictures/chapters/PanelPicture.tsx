import { VIEW, VIEWS } from '../mockNames.tsx'
import { MockPanel } from '../MockPanel.tsx'
import { Rows, Say, Split } from '../mockParts.tsx'
import { MockScreen } from '../MockScreen.tsx'

const TABS = ['inspector.properties', 'tab.appearance', 'comments.title']

export const PanelPicture = () => (
  <MockScreen trail={VIEW} tabs={VIEWS} on={0} crop>
    <Split wide>
      <div className="mock-home">
        <div className="mock-title">Warehouse Management</div>
        <p>Runs the warehouse: receiving, slotting, picking and shipping.</p>
        <Rows
          title={<Say k="inspector.properties" />}
          rows={[
            <>
              <Say k="register.colLifecycle" />: <Say k="lifecycle.live" />
            </>,
            <>
              <Say k="register.colOwner" />: Warehouse team
            </>,
            <>
              <Say k="register.colTechnology" />: Java
            </>,
          ]}
        />
      </div>
      <MockPanel
        kind={<Say k="kind.application" />}
        name="Warehouse Management"
        tabs={TABS.map((key) => <Say key={key} k={key} />)}
        rows={[
          [<Say k="register.colLifecycle" />, <Say k="lifecycle.live" />],
          [<Say k="register.colOwner" />, 'Warehouse team'],
          ['+', <Say k="inspector.more" />],
        ]}
      />
    </Split>
  </MockScreen>
)
