import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { ViewBarMenu } from '#renderer/kit/viewBar/ViewBarMenu.tsx'

import { useEditor } from '../editorShell/editorContext.ts'
import { paletteLabel } from '../palette/paletteLabel.ts'
import { addableKinds, boardMiddle } from './boardAdding.ts'

export function AddMenu() {
  const { t } = useStrings()
  const { kept: board, view, adding, props } = useEditor()
  const { keepRail, setKeepRail } = view
  const { onAddExisting } = props.ownership ?? {}
  return (
    <span data-guide="board.library">
      <ViewBarMenu
        label={t('bar.add')}
        // The open rail goes by this name itself.
        data-guide={keepRail ? undefined : 'board.palette'}
        items={[
          ...addableKinds(board).map((kind) => ({
            label: paletteLabel(kind, t),
            onSelect: () => adding.ask({ screen: boardMiddle(), kind }),
          })),
          ...(board.kind === 'layer7' && onAddExisting
            ? [{ line: true } as const, { label: t('palette.existing'), onSelect: () => onAddExisting() }]
            : []),
          { line: true },
          { label: t('bar.keepOpen'), checked: keepRail, box: true, onSelect: () => setKeepRail(!keepRail) },
        ]}
      />
    </span>
  )
}
