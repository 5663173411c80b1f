import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PickerAt } from '#renderer/kit/picker/PickerAt.tsx'
import { useApplicationNames } from '#renderer/records/scopeFields/useApplicationNames.ts'

import { useSheetParts } from '../../sheet/sheetParts.ts'
import type { PickKind } from '../posterTypes.ts'
import { applyTray, fitting } from './applyTray.ts'
import { applicationRows, teamRows, type TrayRow } from './trayRows.ts'

interface PickAtTileProps {
  readonly kind: PickKind
  readonly tile: HTMLElement
  readonly onClose: () => void
}

/** Says from the keyboard what covers a tile or who answers for it, or for all that are picked with it. */
export function PickAtTile({ kind, tile, onClose }: PickAtTileProps) {
  const { t } = useStrings()
  const parts = useSheetParts()
  const nameInList = useApplicationNames()
  const id = tile.dataset['elementId'] ?? ''
  const { picked } = parts.selection
  const ids = picked.has(id) ? fitting(parts, kind, picked) : [id]
  const rows =
    kind === 'team' ? teamRows(parts, t, { all: true }).rows : applicationRows({ ...parts, nameInList }, t)
  const apply = (row: Pick<TrayRow, 'id' | 'name'>) => {
    const said = applyTray(parts, kind, row, ids, t)
    if (said) parts.posterHandle.current?.say(said)
  }
  const { left, bottom } = tile.getBoundingClientRect()
  return (
    <PickerAt
      open
      at={{ x: left, y: bottom }}
      label={t(kind === 'team' ? 'sheet.poster.teams' : 'sheet.poster.applications')}
      options={rows.flatMap(({ id: rowId, name, group, note }) =>
        rowId === undefined ? [] : [{ id: rowId, label: name, group, detail: note }],
      )}
      onPick={(option) => apply({ id: option.id, name: option.label })}
      onCreate={kind === 'team' ? (name) => apply({ name }) : undefined}
      onClose={onClose}
    />
  )
}
