/*
 * Shows a drawing opened in a tab of its own, with three shapes in a row joined by arrows.
 */
import { useStrings } from '#renderer/kit/language/useStrings.ts'

import { VIEW } from '../mockNames.tsx'
import { ViewBar } from '../mockParts.tsx'
import { MockScreen } from '../MockScreen.tsx'

export function DrawingPicture() {
  const { t } = useStrings()
  // The count agrees with the two shapes that carry data-linked below; change them together.
  const links = t('drawing.links', { count: 2 })
  return (
    <MockScreen trail={VIEW} tabs={['Application landscape', 'Dock flow']} on={1} crop>
      <ViewBar items={['Dock flow', links, 'drawing.edit', 'drawing.export']} />
      <div className="mock-shapes">
        <span data-linked>Warehouse Management</span>→<span>Dock door</span>→<span data-linked>Dispatch</span>
      </div>
    </MockScreen>
  )
}
