import './conway.css'
import { useCallback, useState } from 'react'
import { createPortal } from 'react-dom'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PageState } from '#renderer/kit/pages/PageState.tsx'
import { captureSheet } from '#renderer/kit/pictures/captureSheet.ts'
import { nextPaint } from '#renderer/kit/pictures/nextPaint.ts'
import { printPage } from '#renderer/kit/pictures/printPage.ts'
import { useAsOf } from '#renderer/kit/pictures/useAsOf.ts'
import { usePrintedWhole } from '#renderer/kit/pictures/usePrintedWhole.ts'
import { paperNamed } from '#renderer/model/sheets/paperSizes.ts'
import type { PageHandle } from '#renderer/records/views/pageHandle.ts'
import { useLentPage } from '#renderer/records/views/useLentPage.ts'
import { useOpenDocumentation } from '#renderer/session/useOpenDocumentation.ts'
import { useOpenView } from '#renderer/session/useOpenView.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { useUnitViews } from '#renderer/session/useUnitViews.ts'
import { foldKey } from '#renderer/shell/folds/sessionFolds.ts'
import { useScopeUp } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { useConwayActions } from './actions/useConwayActions.tsx'
import { ConwayBar } from './ConwayBar.tsx'
import { ConwayContext, type ConwayPageInputs, type ConwayParts, useConway } from './conwayParts.ts'
import { ConwayGrid } from './grid/ConwayGrid.tsx'
import { ConwayKey } from './grid/ConwayKey.tsx'
import { ConwayLines, type LinesLook } from './lines/ConwayLines.tsx'
import { PairDrawing } from './lines/PairDrawing.tsx'
import { ConwayReader } from './readers/ConwayReader.tsx'
import { useConwayLook } from './useConwayLook.ts'
import { useConwayReading } from './useConwayReading.ts'
import { useMapChoice } from './useMapChoice.ts'
import { useYourUnits } from './useYourUnits.ts'
import { Verdict } from './Verdict.tsx'

/** The interfaces between applications beside what the units that own them say of working together. */
export function ConwayPage(inputs: ConwayPageInputs) {
  const { view, readOnly, pageBar } = inputs
  const { t } = useStrings()
  const scope = useScopeUp()
  const { moves, todayDay, writable } = useParts()
  const session = useScopeSession()
  const openDocumentation = useOpenDocumentation(session)
  const openView = useOpenView(session)
  const landscape = session.model.diagrams.find(({ kind }) => kind === 'layer7')
  const here = useUnitViews()
  const day = view.asOf ?? todayDay
  const { unitTypes } = here.at.organisation
  const look = useConwayLook(unitTypes)
  const reading = useConwayReading(here, day, look.groupBy?.id)
  const [page, setPage] = useState<HTMLElement | null>(null)
  const [linesLook, lookAtLines] = useState<LinesLook>({ which: 'all', unowned: false })
  const { chosen, choose, choosePair, goTo, groupBy } = useMapChoice({
    inputs,
    here,
    map: reading.map,
    look,
    page,
  })
  const you = useYourUnits(here, day)
  const { actions, dialog } = useConwayActions(readOnly, here)
  useLentMap(inputs, page)
  usePrintedWhole(() => page, printWhole)
  const asOf = useAsOf(view.name, day, todayDay)

  const { groups } = reading.map
  const mine = groups.find(({ unitId }) => unitId !== undefined && you.has(unitId))?.unitId
  const parts: ConwayParts = {
    ...reading,
    here,
    day,
    isGrouped: look.groupBy !== undefined,
    you,
    chosen,
    remember: foldKey(scope, view.id, 'findings'),
    actions,
    mayChange(id) {
      const keeper = here.scopeOf(id)
      return !readOnly && keeper !== undefined && (here.heldHere(id) || writable(keeper))
    },
    nameOf: (unitId) => (unitId === undefined ? t('conway.noOwnerRow') : here.name(unitId)),
    choosePair,
    choose,
    onOpen(id) {
      const keeper = here.scopeOf(id)
      const isUnit = here.at.unitAt(id) !== undefined
      const chart = session.model.diagrams.find(({ kind }) => kind === 'chart')
      if (keeper !== undefined && keeper !== scope) {
        moves.go({ scope: keeper, page: isUnit ? 'element' : 'document', id })
      } else if (isUnit && chart) inputs.onGoTo(id, { view: chart.id })
      else openDocumentation(id)
    },
  }
  const bar = (
    <ConwayBar
      tab={look.tab}
      onTab={look.setTab}
      groupBy={look.groupBy}
      unitTypes={unitTypes}
      onGroupBy={groupBy}
      onFindMe={mine === undefined ? undefined : () => goTo(mine)}
    />
  )
  return (
    <ConwayContext value={parts}>
      {pageBar && createPortal(bar, pageBar)}
      <div className="conway">
        <div ref={setPage} className="conway__page" {...asOf}>
          {groups.length === 0 ? (
            <PageState
              state="empty"
              title={t('conway.empty.title')}
              body={t('conway.empty.body')}
              action={landscape && { label: t('conway.empty.open'), onPress: () => openView(landscape.id) }}
            />
          ) : (
            <>
              <Verdict groupBy={look.groupBy} />
              {look.tab === 'lines' ? <ConwayLines look={linesLook} onLook={lookAtLines} /> : <Grid />}
            </>
          )}
        </div>
        {groups.length > 0 && <ConwayReader />}
      </div>
      {dialog}
    </ConwayContext>
  )
}

/** The grid, with the pair that is chosen drawn under it. */
function Grid() {
  const { t } = useStrings()
  const { chosen, sum } = useConway()
  return (
    <>
      <ConwayGrid />
      {chosen.kind === 'pair' ? (
        <PairDrawing a={chosen.a} b={chosen.b} />
      ) : (
        <>
          <ConwayKey />
          {!sum.lowCoverage && <p className="conway__about">{t('conway.about')}</p>}
        </>
      )}
    </>
  )
}

/** Lends agents what is selected, and the way to a picture. */
function useLentMap(
  { onHandle, selectedId, view: { id } }: ConwayPageInputs,
  page: HTMLElement | null,
): void {
  const capture = useCallback<PageHandle['capture']>(
    async ({ maxPixels }) => {
      if (!page) throw new Error('ConwayPage: the page is not on screen')
      return captureSheet(page, {
        maxPixels,
        background: getComputedStyle(page).backgroundColor,
        prepare: () => unscrolled(page),
      })
    },
    [page],
  )
  useLentPage(onHandle, { diagramId: id, selectedId, capture })
}

/** A browser cuts off what is more than twice as wide as the paper, and units stand side by side. */
function printWhole(page: HTMLElement): () => void {
  page.dataset['pictured'] = ''
  const [width, height] = [page.scrollWidth, page.scrollHeight]
  const { widthMm, heightMm, ...paper } = paperNamed('A4')
  const upright = { ...paper, widthMm: heightMm, heightMm: widthMm }
  const { release } = printPage(page, { width, height }, height > width ? upright : paperNamed('A4'))
  delete page.dataset['pictured']
  return release
}

/** Shows the whole grid and all columns at once; the way back leaves them scrolled as they were. */
async function unscrolled(page: HTMLElement): Promise<() => void> {
  const scrolled = [...page.querySelectorAll('.kit-matrix__scroll, .conway__wide')].map(
    (part) => [part, { left: part.scrollLeft, top: part.scrollTop }] as const,
  )
  page.dataset['pictured'] = ''
  await nextPaint()
  return () => {
    delete page.dataset['pictured']
    for (const [part, place] of scrolled) part.scrollTo({ ...place, behavior: 'instant' })
  }
}
