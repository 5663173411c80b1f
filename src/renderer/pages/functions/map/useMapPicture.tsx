import { type ReactNode, useCallback, useEffect } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { nameAsOf } from '#renderer/kit/pictures/nameAsOf.ts'
import { nextPaint } from '#renderer/kit/pictures/nextPaint.ts'
import { PictureTitleStrip } from '#renderer/kit/pictures/PictureTitleStrip.tsx'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import { fold } from '#renderer/model/lists/searchStems.ts'
import { usePictureFiles } from '#renderer/records/pictures/pictureFiles.ts'
import type { PageHandle } from '#renderer/records/views/pageHandle.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import type { Look } from '#shared/windowGrounds.ts'

import { type PictureLayout, usePictureStage } from '../sheet/pictures/usePictureStage.tsx'
import { CoverageMatrix } from './CoverageMatrix.tsx'
import { MapContext, type MapParts, useMapParts } from './mapParts.ts'

const EXPORT_PIXELS = 40_000_000

interface MapLayout extends PictureLayout {
  readonly titled: boolean
}

/** Pictures a map with all its rows, on a copy out of sight. */
export function useMapPicture({ map, records }: MapParts) {
  const { t } = useStrings()
  const { savePicture } = usePictureFiles()
  const { picture, stage } = usePictureStage<MapLayout>(
    ({ titled }, onDrawn) => <PicturedMap titled={titled} onDrawn={onDrawn} />,
    'MapPage: the page is not on screen',
  )
  const capture = useCallback<PageHandle['capture']>(
    ({ maxPixels }) => picture(maxPixels, { titled: false }),
    [picture],
  )
  return {
    capture,
    async save(look: Look): Promise<void> {
      const { png } = await picture(EXPORT_PIXELS, { look, titled: map.showTitleBlock !== false })
      await savePicture(coverageFileName(records.name, t('map.page')), png, 'mapExport')
    },
    stage,
  }
}

function PicturedMap({
  titled,
  onDrawn,
}: {
  readonly titled: boolean
  readonly onDrawn: () => void
}): ReactNode {
  const words = useStrings()
  const { todayDay: today } = useParts()
  const parts = useMapParts()
  const { map, records, time } = parts
  useEffect(() => void nextPaint().then(onDrawn), [onDrawn])
  return (
    <MapContext value={{ ...parts, picked: undefined, locatedId: undefined, mayChange: false }}>
      <CoverageMatrix whole />
      {titled && (
        <PictureTitleStrip
          title={nameAsOf(map.name, { day: time.day, today }, words)}
          client={map.client || records.name}
          author={map.author}
          date={map.documentDate || formatDay(today, words.language)}
        />
      )}
    </MapContext>
  )
}

/** As every system takes it: plain letters and digits. */
function coverageFileName(organisation: string, page: string): string {
  const plain = (name: string) =>
    fold(name)
      .replace(/[^\da-z]+/g, '-')
      .replace(/^-|-$/g, '')
  return `${[plain(organisation), plain(page) || 'coverage'].filter(Boolean).join('-')}.png`
}
