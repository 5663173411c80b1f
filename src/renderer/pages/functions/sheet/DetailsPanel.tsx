import { type KeyboardEvent } from 'react'

import { claimKey, keyClaimed } from '#renderer/kit/keys/keyClaims.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import { tilesOn } from '#renderer/model/sheets/poster/posterSizes.ts'

import { DetailsSeam } from '../inspector/DetailsSeam.tsx'
import { FunctionInspector } from '../inspector/FunctionInspector.tsx'
import type { OnPoster } from '../inspector/inspected.ts'
import { type SheetParts, useSheetParts } from './sheetParts.ts'

interface DetailsPanelProps {
  readonly element: Element
  readonly width: number
  readonly onWidth: (width: number) => void
}

/** All that is said of what is selected, over the end of the sheet. */
export function DetailsPanel({ element, width, onWidth }: DetailsPanelProps) {
  const parts = useSheetParts()
  const { actions, author, ownerOf, place, posterHandle, reading, selection } = parts
  const { id, kind } = element
  const { naming, select } = selection
  const isNames = place.tab === 'names'
  const named = naming?.id === id ? naming : undefined

  const leave = (press: KeyboardEvent) => {
    if (isNames || press.key !== 'Escape' || keyClaimed(press)) return
    claimKey(press)
    select(undefined)
    requestAnimationFrame(() => posterHandle.current?.focus(id))
  }
  return (
    <div className="sheet-details" onKeyDown={leave}>
      <DetailsSeam width={width} onWidth={onWidth} />
      <FunctionInspector
        inspected={{
          ...parts,
          element,
          day: reading.day,
          nameOf: reading.nameOf,
          owner: ownerOf(id),
          readOnly: author === undefined,
          select,
          onPoster: isNames ? undefined : shownOnPoster(parts, id),
        }}
        width={width}
        // A function is named in its own row, where there is one.
        nameRequest={isNames && kind === 'function' ? undefined : named?.nonce}
        onRename={(name) => {
          const write = named?.fresh ? actions.updateNew : actions.updateElement
          selection.endNaming()
          write(id, { name })
        }}
      />
    </div>
  )
}

function shownOnPoster(parts: SheetParts, id: string): OnPoster | undefined {
  const { author, laidOut, openDialog, poster, sheet } = parts
  if (!author) return undefined
  const isTile = tilesOn(laidOut.areas).includes(id)
  const isGrouping = laidOut.areas.some(({ groupings }) => groupings.some(({ element }) => element.id === id))
  return {
    labelled: sheet.labels?.includes(id) ?? false,
    onLabel: isTile || isGrouping ? (on) => poster.showLabel(id, on) : undefined,
    cell: sheet.geometry?.cells?.find((cell) => cell.id === id),
    onCell: isTile ? (cell) => poster.cell(id, cell) : undefined,
    onChooseIcon: () => openDialog({ iconOf: id }),
  }
}
