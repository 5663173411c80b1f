import './sheetPage.css'
import { type CSSProperties, type KeyboardEvent, useState } from 'react'

import { claimKey, keyClaimed } from '#renderer/kit/keys/keyClaims.ts'
import { useFindKey } from '#renderer/kit/keys/useFindKey.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { InlineFrame } from '#renderer/kit/pages/InlineFrame.tsx'
import { useAsOf } from '#renderer/kit/pictures/useAsOf.ts'
import { usePrintedWhole } from '#renderer/kit/pictures/usePrintedWhole.ts'
import type { MenuEntry } from '#renderer/kit/surfaces/menuEntries.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import { isPaperSize, paperNamed } from '#renderer/model/sheets/paperSizes.ts'
import { useLentPage } from '#renderer/records/views/useLentPage.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { INSPECTOR_WIDTH } from '../inspector/inspectorWidth.ts'
import { drawnOnSheet } from '../lenses/sheetRows.ts'
import { posterCopy } from '../poster/paper/posterCopy.ts'
import { PosterWork } from '../poster/PosterWork.tsx'
import { DetailsPanel } from './DetailsPanel.tsx'
import { SheetDialogs } from './dialogs/SheetDialogs.tsx'
import { FindBar } from './FindBar.tsx'
import { LookBand } from './LookBand.tsx'
import { NamesReading } from './names/NamesReading.tsx'
import { useSheetPicture } from './pictures/useSheetPicture.tsx'
import { SheetKey } from './SheetKey.tsx'
import type { SheetPageInputs } from './sheetPageInputs.ts'
import { SheetContext } from './sheetParts.ts'
import { SheetTopBar } from './SheetTopBar.tsx'
import { useAskedElement } from './state/useAskedElement.ts'
import { useRoomForPick } from './state/useRoomForPick.ts'
import { useSheetPage } from './state/useSheetPage.ts'

/** What the open scope can do, as names to work on and as a poster to read. */
export function SheetPage(inputs: SheetPageInputs) {
  const { t } = useStrings()
  const { todayDay } = useParts()
  const [page, setPage] = useState<HTMLElement | null>(null)
  const parts = useSheetPage(inputs, page)
  const { finder, openDialog, place, selection } = parts
  const [isFull, setFull] = useState(false)
  const [width, setWidth] = useState(INSPECTOR_WIDTH.default)
  const selected = recordsById(parts.records.elements).get(selection.selectedId ?? '')
  useRoomForPick(page, selected?.id, width)
  const isNames = place.tab === 'names'
  const asOf = useAsOf(inputs.sheet.name, place.day, todayDay)
  const pictures = useSheetPicture(inputs.sheet, parts.posterHandle)
  useLentPage(inputs.onHandle, {
    diagramId: inputs.sheet.id,
    selectedId: selected?.id,
    capture: pictures.capture,
  })
  usePrintedWhole(
    () => page,
    () => {
      const { paper } = inputs.sheet
      if (isNames) return undefined
      const title = asOf['data-as-of']
      return posterCopy(
        parts.posterHandle.current,
        paperNamed(isPaperSize(paper) ? paper : 'A4'),
        title === undefined ? undefined : { look: 'screen', title },
      ).release
    },
  )
  useAskedElement(parts, (id) => drawnOnSheet(parts.laidOut).some(({ element }) => element.id === id))
  useFindKey(page, !isNames, finder.open)

  const leaveFull = (press: KeyboardEvent) => {
    const isMeant = press.key === 'Escape' && isFull && selection.selectedId === undefined
    if (!isMeant || keyClaimed(press)) return
    claimKey(press)
    setFull(false)
  }
  const keepDay = () => {
    // A sheet that is to show today goes on with the calendar.
    parts.actions.updateSheet({ asOf: place.day === todayDay ? undefined : place.day })
    place.leaveLook()
  }
  const showUnmapped = () => {
    place.chooseTab('names')
    requestAnimationFrame(() => page?.querySelector('.sheet-unmapped')?.scrollIntoView())
  }
  const acts: readonly MenuEntry[] = [
    isNames
      ? { label: t('sheet.export'), onSelect: () => openDialog('namesPicture') }
      : { label: t('sheet.poster.export'), onSelect: () => openDialog('paper') },
    ...(parts.author ? [{ label: t('sheet.settings'), onSelect: () => openDialog('settings') }] : []),
  ]
  const sheetKey = <SheetKey onUnmapped={showUnmapped} />
  return (
    <SheetContext value={parts}>
      <InlineFrame aria-label={t('sheet.page')}>
        <div className="sheet-page" data-full={isFull || undefined} onKeyDown={leaveFull}>
          <SheetTopBar acts={acts} windowBar={isFull} />
          {place.looking && (
            <LookBand
              day={place.day}
              onBack={place.leaveLook}
              onKeep={parts.writable ? keepDay : undefined}
            />
          )}
          <FindBar />
          <div
            ref={setPage}
            className="sheet-inside"
            style={covered(selected && width)}
            {...(isNames && asOf)}
          >
            {isNames ? (
              <>
                <NamesReading onNewLane={() => openDialog('lane')} />
                {sheetKey}
              </>
            ) : (
              <PosterWork isFull={isFull} onFull={setFull} sheetKey={sheetKey} />
            )}
            {selected && <DetailsPanel element={selected} width={width} onWidth={setWidth} />}
          </div>
          {pictures.stage}
        </div>
        <SheetDialogs onSavePicture={pictures.save} />
      </InlineFrame>
    </SheetContext>
  )
}

/** How much of the end of the sheet lies under the panel, for what must stay clear of it. */
function covered(width: number | undefined): CSSProperties | undefined {
  return width === undefined ? undefined : ({ '--poster-covered': `${width}px` } as CSSProperties)
}
