import '../sheet/sheetPage.css'
import './map.css'
import { useState } from 'react'

import { claimKey } from '#renderer/kit/keys/keyClaims.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Mark } from '#renderer/kit/marks/Mark.tsx'
import { InlineFrame } from '#renderer/kit/pages/InlineFrame.tsx'
import { PageState } from '#renderer/kit/pages/PageState.tsx'
import { useAsOf } from '#renderer/kit/pictures/useAsOf.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import { useLentPage } from '#renderer/records/views/useLentPage.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { DetailsSeam } from '../inspector/DetailsSeam.tsx'
import { FunctionInspector } from '../inspector/FunctionInspector.tsx'
import { INSPECTOR_WIDTH } from '../inspector/inspectorWidth.ts'
import { FindRow } from '../sheet/FindRow.tsx'
import { LookBand } from '../sheet/LookBand.tsx'
import { useAskedElement } from '../sheet/state/useAskedElement.ts'
import { ApplicationPanel } from './ApplicationPanel.tsx'
import { summarySaid } from './coverageCells.tsx'
import { CoverageMatrix } from './CoverageMatrix.tsx'
import { FunctionList } from './FunctionList.tsx'
import { MapBar } from './MapBar.tsx'
import { MapDrawsDialog } from './MapDrawsDialog.tsx'
import { MapContext, type MapPageInputs, useMapParts } from './mapParts.ts'
import { MapPictureDialog } from './MapPictureDialog.tsx'
import { useMapPage } from './useMapPage.ts'
import { useMapPicture } from './useMapPicture.tsx'

/** Which functions are covered, and by which applications. */
export function MapPage(inputs: MapPageInputs) {
  const { t } = useStrings()
  const [page, setPage] = useState<HTMLElement | null>(null)
  const parts = useMapPage(inputs, page)
  const { functions, map, time, updateMap, writable } = parts
  const asOf = useAsOf(map.name, time.day, useParts().todayDay)
  const [asked, ask] = useState<'areas' | 'picture'>()
  const close = () => ask(undefined)
  const { covered, manual } = functions.reading.counts
  const hasCoverage = covered + manual > 0
  const keepDay = () => {
    updateMap({ asOf: time.toKeep })
    time.leaveLook()
  }
  return (
    <MapContext value={parts}>
      <InlineFrame aria-label={t('map.page')}>
        <MapBar hasCoverage={hasCoverage} onExport={() => ask('picture')} onDraws={() => ask('areas')} />
        {time.looking && (
          <LookBand day={time.day} onBack={() => time.leaveLook()} onKeep={writable ? keepDay : undefined} />
        )}
        <MapFind />
        <div className="map-work">
          <div ref={setPage} className="map-body" {...asOf}>
            {hasCoverage && <Summary />}
            <Body />
          </div>
          <SidePanel />
        </div>
        {asked === 'areas' && <MapDrawsDialog onClose={close} />}
        <Pictures isAsked={asked === 'picture'} onClose={close} />
      </InlineFrame>
    </MapContext>
  )
}

function Summary() {
  const { t } = useStrings()
  const { functions } = useMapParts()
  const { answer, how } = summarySaid(functions.reading, t)
  return (
    <p className="map-summary" data-guide="map.summary">
      <strong>{answer}</strong>
      {how}
      {functions.listed === undefined && (
        <>
          <small>
            <Mark kind="cov-apps" /> {t('map.legend')}
          </small>
          <small>
            <b>3</b> {t('map.legendBelow')}
          </small>
        </>
      )}
    </p>
  )
}

function Body() {
  const { t } = useStrings()
  const { bringOn, functions, mayChange, onSheet } = useMapParts()
  const { listed, query = '', reading } = functions
  const { covered, manual, uncovered } = reading.counts
  const first = reading.rows.find(({ leaf }) => leaf)
  if (!first) {
    return (
      <PageState
        state="empty"
        title={t('map.noFunctions')}
        body={t('map.noFunctionsHint')}
        action={onSheet && { label: t('map.toSheet'), onPress: () => onSheet('names') }}
      />
    )
  }
  if (covered + manual === 0 && query.trim() === '') {
    return (
      <PageState
        state="empty"
        title={t('map.nobodyYet', { count: uncovered })}
        body={t('map.noApplications')}
        action={
          mayChange ? { label: t('map.startLinking'), onPress: () => bringOn(first.element.id) } : undefined
        }
      />
    )
  }
  return listed ? <FunctionList listed={listed} /> : <CoverageMatrix />
}

function MapFind() {
  const { t } = useStrings()
  const { query, seek, listed } = useMapParts().functions
  if (query === undefined) return null
  const found = listed?.length ?? 0
  const said = found === 0 ? t('sheet.findNone') : t('sheet.findCount', { count: found })
  return (
    <FindRow
      query={query}
      seek={seek}
      onKeyDown={(press) => {
        if (press.key !== 'Escape') return
        claimKey(press)
        seek(undefined)
      }}
      said={query.trim() === '' ? '' : said}
    />
  )
}

/** What is picked, beside the map. */
function SidePanel() {
  const parts = useMapParts()
  const { actions, bringOn, mayChange, ownerOf, pick, picked, reading, records } = parts
  const [width, setWidth] = useState(INSPECTOR_WIDTH.default)
  const element = picked?.kind === 'function' ? recordsById(records.elements).get(picked.id) : undefined
  if (!element && picked?.kind !== 'application') return null
  return (
    <>
      <DetailsSeam width={width} onWidth={setWidth} />
      {element ? (
        <FunctionInspector
          inspected={{
            ...parts,
            element,
            day: reading.day,
            nameOf: reading.nameOf,
            owner: ownerOf(element.id),
            readOnly: !mayChange,
            select: (id) => (id === undefined ? pick(undefined) : bringOn(id)),
          }}
          width={width}
          onRename={(name) => actions.updateElement(element.id, { name })}
        />
      ) : (
        <ApplicationPanel id={picked!.id} width={width} />
      )}
    </>
  )
}

function Pictures({ isAsked, onClose }: { readonly isAsked: boolean; readonly onClose: () => void }) {
  const parts = useMapParts()
  const { theme } = useParts().services.prefs
  const { capture, save, stage } = useMapPicture(parts)
  const { functions, map, onHandle, picked } = parts
  useLentPage(onHandle, { diagramId: map.id, selectedId: picked?.id, capture })
  useAskedElement(parts, (id) => functions.reading.rows.some(({ element }) => element.id === id))
  return (
    <>
      {isAsked && <MapPictureDialog initial={theme.palette.mode} onSave={save} onClose={onClose} />}
      {stage}
    </>
  )
}
