import { VIEW } from '../mockNames.tsx'
import { ViewBar } from '../mockParts.tsx'
import { MockScreen } from '../MockScreen.tsx'

export const DrawingPicture = () => (
  <MockScreen trail={VIEW} tabs={['Application landscape', 'Dock flow']} on={1} crop>
    <ViewBar items={['Dock flow', 'drawing.edit', 'drawing.export']} />
    <div className="mock-shapes">
      <span data-linked>Warehouse Management</span>→<span>Dock door</span>→<span data-linked>Dispatch</span>
    </div>
  </MockScreen>
)
