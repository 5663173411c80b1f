import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { ViewBarMenu } from '#renderer/kit/viewBar/ViewBarMenu.tsx'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'

import type { EditorParts } from '../editorShell/editorParts.ts'
import { paletteLabel } from '../palette/paletteLabel.ts'
import { addableKinds, boardMiddle } from './boardAdding.ts'

interface AddMenuProps {
  readonly parts: EditorParts
  readonly view: StoredDiagram
}

export function AddMenu({ parts, view }: AddMenuProps) {
  const { t } = useStrings()
  const { keepRail, setKeepRail } = parts.view
  const { onAddExisting } = parts.props.ownership ?? {}
  return (
    <span data-guide="board.library">
      <ViewBarMenu
        label={t('bar.add')}
        // The open rail goes by this name itself.
        data-guide={keepRail ? undefined : 'board.palette'}
        items={[
          ...addableKinds(view).map((kind) => ({
            label: paletteLabel(kind, t),
            onSelect: () => parts.adding.ask({ screen: boardMiddle(), kind }),
          })),
          ...(view.kind === 'layer7' && onAddExisting
            ? [{ line: true } as const, { label: t('palette.existing'), onSelect: () => onAddExisting() }]
            : []),
          { line: true },
          { label: t('bar.keepOpen'), checked: keepRail, box: true, onSelect: () => setKeepRail(!keepRail) },
        ]}
      />
    </span>
  )
}
