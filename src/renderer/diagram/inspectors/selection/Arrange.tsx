import type { AlignAxis, DistributeAxis } from '#renderer/geometry/alignment.ts'
import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'

import '../inspectors.css'

import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import { MenuButton } from '#renderer/kit/surfaces/MenuButton.tsx'

import { alignCards, distributeCards } from '../../canvas/arrangeCards.ts'
import { useEditor } from '../../editorShell/editorContext.ts'
import { groupCards } from '../../landscape/groupCards.ts'

const ALIGN: readonly (readonly [AlignAxis, string])[] = [
  ['left', 'canvas.alignLeft'],
  ['centerX', 'canvas.alignCenterX'],
  ['right', 'canvas.alignRight'],
  ['top', 'canvas.alignTop'],
  ['centerY', 'canvas.alignCenterY'],
  ['bottom', 'canvas.alignBottom'],
]

const DISTRIBUTE: readonly (readonly [DistributeAxis, string])[] = [
  ['horizontal', 'canvas.distributeHorizontally'],
  ['vertical', 'canvas.distributeVertically'],
]

/** Lines up the selected cards, spaces them out, and puts them into a group. */
export function Arrange() {
  const { t } = useStrings()
  const editor = useEditor()
  const { elementIds } = editor.state.selection
  return (
    <PanelSection title={t('inspector.arrange')}>
      <div className="bk-inspector-actions inspector-actions">
        <MenuButton
          size="small"
          label={t('inspector.align')}
          items={ALIGN.map(([axis, key]) => ({
            label: t(key),
            onSelect: () => alignCards(editor, elementIds, axis),
          }))}
        />
        {elementIds.length > 2 && (
          <MenuButton
            size="small"
            label={t('inspector.distribute')}
            items={DISTRIBUTE.map(([axis, key]) => ({
              label: t(key),
              onSelect: () => distributeCards(editor, elementIds, axis),
            }))}
          />
        )}
        {editor.kept.kind === 'layer7' && (
          <Button size="small" onClick={() => groupCards(editor, elementIds, t)}>
            {t('inspector.group')}
          </Button>
        )}
      </div>
    </PanelSection>
  )
}
