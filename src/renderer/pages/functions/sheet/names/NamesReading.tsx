import './names.css'
import { useState } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { ColumnSeam } from '#renderer/kit/panels/ColumnSeam.tsx'

import { useSheetParts } from '../sheetParts.ts'
import { JourneyGrid } from './JourneyGrid.tsx'
import { NamesBody } from './NamesBody.tsx'
import { RAIL_WIDTH, SheetRail } from './SheetRail.tsx'

/** The sheet as names, to write and arrange what the scope can do. */
export function NamesReading({ onNewLane }: { readonly onNewLane: () => void }) {
  const { laidOut, selection, sheet } = useSheetParts()
  return (
    <>
      {laidOut.journey && <JourneyGrid journey={laidOut.journey} onNewLane={onNewLane} />}
      <div className="sheet-work">
        {sheet.showActors !== false && selection.railOpen && <Rail />}
        <NamesBody />
      </div>
    </>
  )
}

function Rail() {
  const { t } = useStrings()
  const [width, setWidth] = useState<number>(RAIL_WIDTH.default)
  return (
    <>
      <SheetRail width={width} />
      <ColumnSeam
        region="before"
        label={t('sheet.resizeRail')}
        width={width}
        limits={RAIL_WIDTH}
        onWidth={setWidth}
      />
    </>
  )
}
