import '#renderer/kit/tabs/spoken.css'
import type { CSSProperties } from 'react'

import { IconButton } from '#renderer/kit/buttons/IconButton.tsx'
import { AddIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'

import { lookOf, tileFill, valueWord } from '../../lenses/lensLook.ts'
import { coverageSaid, RowEnd } from '../../lenses/RowEnd.tsx'
import { RowMark } from '../../lenses/RowMark.tsx'
import type { SheetRow } from '../../lenses/sheetRows.ts'
import { ADD_MARK } from '../../poster/posterMarks.ts'
import { useSheetParts } from '../sheetParts.ts'
import { FoldPress } from './FoldPress.tsx'
import { RowName } from './RowName.tsx'
import { useNaming } from './useNaming.ts'

/** A grouping or a capability, as one line. */
export function CapabilityRow({ row }: { readonly row: SheetRow }) {
  const { t } = useStrings()
  const { reading, selection, finder, only } = useSheetParts()
  const { addUnder } = useNaming()
  const { element, depth, parent, leaves } = row
  const { id, name } = element
  const { lens, valueOf, on } = reading
  // Of what lies inside a grouping, only these two say something of the grouping itself.
  const value = !parent || lens === 'who' || lens === 'domains' ? valueOf(element) : undefined
  const isFolded = selection.folded.has(id)
  const isSelected = selection.selectedId === id
  const isHit = finder.lit?.has(id) ?? false
  const isQuiet =
    (finder.lit !== undefined && !isHit && !isSelected) ||
    (only !== undefined && !parent && value?.value !== only)
  return (
    <div
      className="sheet-row"
      data-parent={parent || undefined}
      data-hit={isHit || undefined}
      data-quiet={isQuiet || undefined}
      data-heat={value?.heat}
      style={
        {
          '--depth': depth,
          ...(lens && value?.heat !== undefined && tileFill(lookOf(lens, value))),
        } as CSSProperties
      }
    >
      <i>{parent && <FoldPress name={name} isFolded={isFolded} onFold={() => selection.toggleFold(id)} />}</i>
      <RowName element={element} expanded={parent ? !isFolded : undefined}>
        <span className="sheet-row__mark" aria-hidden>
          <RowMark lens={lens} value={value} />
        </span>
        <span>{name}</span>
        {lens && value && (
          <span className="kit-spoken">
            {' '}
            {lens === 'coveredBy' ? coverageSaid(value, t) : valueWord(lens, value.value, t)}
          </span>
        )}
      </RowName>
      {parent && (
        <small>
          {leaves.filter((leaf) => on.coverage(leaf).coverage !== 'uncovered').length}/{leaves.length}
        </small>
      )}
      <span className="sheet-row__end">
        <RowEnd functionId={id} value={value} reading={reading} />
      </span>
      {addUnder && (
        <span className="sheet-row__add" {...{ [ADD_MARK]: '' }}>
          <IconButton size="small" label={t('sheet.addCapabilityTo', { name })} onClick={() => addUnder(id)}>
            <AddIcon size={12} />
          </IconButton>
        </span>
      )}
    </div>
  )
}
