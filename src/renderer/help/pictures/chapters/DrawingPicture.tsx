import { VIEW } from '../mockNames.tsx'
import { Say, ViewBar } from '../mockParts.tsx'
import { MockScreen } from '../MockScreen.tsx'

export const DrawingPicture = () => (
  <MockScreen trail={VIEW} tabs={['Application landscape', 'Dock flow']} on={1} crop>
    <ViewBar items={['Dock flow', <Say k="drawing.edit" />, <Say k="drawing.export" />]} />
    <div className="mock-shapes">
      <span data-linked>Warehouse Management</span>→<span>Dock door</span>→<span data-linked>Dispatch</span>
    </div>
  </MockScreen>
)
