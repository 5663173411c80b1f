import { KeyStrip } from '#renderer/kit/keyStrip/KeyStrip.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Mark } from '#renderer/kit/marks/Mark.tsx'

import { type LensLook, tileFill } from '../lenses/lensLook.ts'
import { areaLeaves } from './areaSums.ts'
import { sheetKey } from './sheetKey.ts'
import { useSheetParts } from './sheetParts.ts'
import { lensWord, mayKeepLens } from './state/useLens.ts'

/** With more values the strip shows those that most functions have. */
const IN_ORDER = 6

/** What the colours of a sheet mean, and how many functions no area has. */
export function SheetKey({ onUnmapped }: { readonly onUnmapped: () => void }) {
  const { t } = useStrings()
  const { actions, laidOut, on, only, place, reading, scales, setOnly, sheet, writable } = useSheetParts()
  const { areas, unmapped } = laidOut
  const { lens } = reading
  if (!lens || areas.length === 0) return null
  const values = sheetKey(areas.flatMap(areaLeaves), on.elements, reading, t)
  return (
    <div className="sheet-key">
      <KeyStrip
        title={lensWord(lens, scales, t)}
        values={values.map(({ look, ...value }) => ({ ...value, shown: <KeyTile look={look} /> }))}
        all={values.length <= IN_ORDER}
        pressed={only}
        onPress={setOnly}
        onKeep={
          writable && mayKeepLens(lens, sheet.colourBy)
            ? () => actions.updateSheet({ colourBy: lens })
            : undefined
        }
        foldable={place.tab !== 'names'}
        dataGuide="sheet.key"
      />
      {unmapped.length > 0 && (
        <button type="button" className="kit-link" onClick={onUnmapped}>
          {unmapped.length === 1
            ? t('sheet.unmappedJumpOne')
            : t('sheet.unmappedJumpOther', { count: unmapped.length })}
        </button>
      )}
    </div>
  )
}

function KeyTile({ look }: { readonly look: LensLook }) {
  return (
    <i className="sheet-key__tile" style={tileFill(look)}>
      {look.mark && <Mark kind={look.mark} />}
    </i>
  )
}
