import './elementPalette.css'
import type { DragEvent } from 'react'

import { Tooltip } from '#renderer/kit/buttons/Tooltip.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'

import { PALETTE_DRAG_MIME } from '../canvas/paletteDrops.ts'
import { ExistingGlyph } from './glyphs.tsx'
import { KIND_GLYPHS } from './kindGlyphs.ts'
import { paletteDescription, type PaletteKey, paletteLabel } from './paletteLabel.ts'

const GLYPH_STROKE = 1.5

interface ElementPaletteProps {
  readonly kinds: readonly PaletteKey[]
  readonly onPress: (key: PaletteKey) => void
  readonly onAddExisting?: (() => void) | undefined
}

/** What a board may hold, to press or to drag onto it. What the scope has already comes right after the first kind. */
export function ElementPalette({ kinds: [first, ...others], onPress, onAddExisting }: ElementPaletteProps) {
  const { t } = useStrings()
  return (
    <aside className="bk-rail" aria-label={t('palette.aside')} data-guide="board.palette">
      {first && <PaletteEntry kind={first} onPress={onPress} />}
      {onAddExisting && (
        <button
          type="button"
          className="bk-rail__kind bk-rail__kind--press"
          aria-label={t('palette.existing')}
          data-guide="board.library"
          onClick={onAddExisting}
        >
          <ExistingGlyph size={20} strokeWidth={GLYPH_STROKE} />
          {t('palette.existingShort')}
        </button>
      )}
      {others.map((kind) => (
        <PaletteEntry key={kind} kind={kind} onPress={onPress} />
      ))}
    </aside>
  )
}

function PaletteEntry({ kind, onPress }: { kind: PaletteKey; onPress: (key: PaletteKey) => void }) {
  const { t } = useStrings()
  const name = paletteLabel(kind, t)
  const Glyph = KIND_GLYPHS[kind]
  const drag = ({ dataTransfer }: DragEvent) => {
    dataTransfer.setData(PALETTE_DRAG_MIME, JSON.stringify({ kind }))
    dataTransfer.effectAllowed = 'move'
  }
  return (
    <Tooltip title={paletteDescription(kind, t)} placement="right">
      <button
        type="button"
        className="bk-rail__kind"
        aria-label={t('palette.add', { name })}
        draggable
        onDragStart={drag}
        onClick={() => onPress(kind)}
      >
        <Glyph size={20} strokeWidth={GLYPH_STROKE} />
        {name}
      </button>
    </Tooltip>
  )
}
