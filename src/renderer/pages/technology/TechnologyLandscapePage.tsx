import './landscape.css'
import { type KeyboardEvent, type MouseEvent, type RefObject, useRef, useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { DraftArea } from '#renderer/kit/drafts/DraftArea.tsx'
import { claimKey, keyClaimed } from '#renderer/kit/keys/keyClaims.ts'
import { takesText } from '#renderer/kit/keys/takesText.ts'
import { KeyStrip } from '#renderer/kit/keyStrip/KeyStrip.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { InlineFrame } from '#renderer/kit/pages/InlineFrame.tsx'
import { PageState } from '#renderer/kit/pages/PageState.tsx'
import { PictureDialog } from '#renderer/kit/pictures/PictureDialog.tsx'
import { useAsOf } from '#renderer/kit/pictures/useAsOf.ts'
import type { TechnologyLandscape } from '#renderer/model/technology/landscape.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { useViewPlace } from '#renderer/shell/frame/useViewPlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { plural } from '#shared/words/translate.ts'

import { LineLegend } from './chain/ChainLines.tsx'
import { LandscapeChain } from './chain/LandscapeChain.tsx'
import { LandscapeBar, type LandscapeReading } from './LandscapeBar.tsx'
import { LandscapeContext, type LandscapeInputs, useLandscape } from './landscapeParts.ts'
import { COLOUR_WORD } from './lens/lensValues.ts'
import { LandscapeMatrix } from './matrix/LandscapeMatrix.tsx'
import { ReaderColumn } from './readers/ReaderColumn.tsx'
import { useLandscapePage } from './useLandscapePage.ts'
import { useLandscapePicture } from './useLandscapePicture.ts'
import { AddTechnology } from './writing/AddTechnology.tsx'

/** Which applications use which services, and which platforms deliver these and run the applications. */
export function TechnologyLandscapePage(inputs: LandscapeInputs) {
  const { t } = useStrings()
  const { surface, ...parts } = useLandscapePage(inputs)
  const { adding, landscape, view } = parts
  const { counts } = landscape
  const reading = useViewPlace('technology', view.id).tab === 'matrix' ? 'matrix' : 'chain'
  const body = useRef<HTMLDivElement>(null)
  const savePicture = useLandscapePicture(body, parts)
  const [isExporting, setIsExporting] = useState(false)
  const isEmpty = counts.applications + counts.services + counts.shared + counts.platforms === 0
  const name = view.name || t('landscape.page')
  return (
    <LandscapeContext value={parts}>
      <InlineFrame aria-label={t('landscape.page')} className="landscape">
        <div className="landscape__main">
          <LandscapeBar reading={reading} onExport={() => setIsExporting(true)} />
          <header className="landscape__head">
            <h1>{t('landscape.question')}</h1>
            <p>{summaryOf(counts, t)}</p>
          </header>
          {isEmpty ? (
            <EmptyLandscape />
          ) : (
            <>
              <LandscapeBody body={body} reading={reading} />
              <LandscapeFoot reading={reading} />
            </>
          )}
        </div>
        {!isEmpty && (
          <DraftArea surface={surface}>
            <ReaderColumn />
          </DraftArea>
        )}
        {adding && <AddTechnology asked={adding} />}
        {isExporting && (
          <PictureDialog
            name={name}
            about={<p>{t('landscape.exportAbout')}</p>}
            failed={() => t('landscape.exportFailed')}
            onSave={() => savePicture(name)}
            onClose={() => setIsExporting(false)}
          />
        )}
      </InlineFrame>
    </LandscapeContext>
  )
}

function summaryOf(
  { applications, services, shared, platforms }: TechnologyLandscape['counts'],
  t: Translate,
): string {
  return t('landscape.summary', {
    applications: plural(
      t,
      { one: 'landscape.applicationsOne', other: 'landscape.applicationsOther' },
      applications,
    ),
    services: plural(
      t,
      { one: 'techRegister.servicesOne', other: 'techRegister.servicesOther' },
      services + shared,
    ),
    platforms: plural(
      t,
      { one: 'techRegister.platformsOne', other: 'techRegister.platformsOther' },
      platforms,
    ),
  })
}

interface LandscapeBodyProps {
  readonly body: RefObject<HTMLDivElement | null>
  readonly reading: LandscapeReading
}

const PRESSED = 'button, a, input, [role="button"], [role="row"], [role="gridcell"], [draggable="true"]'

/** The cards and their lines, or the matrix. Escape and a press beside them let go of what is picked. */
function LandscapeBody({ body, reading }: LandscapeBodyProps) {
  const { t } = useStrings()
  const { todayDay } = useParts()
  const { choose, showing, view, writing } = useLandscape()
  const asOf = useAsOf(view.name || t('landscape.page'), view.asOf ?? todayDay, todayDay)
  const mayLeave = showing.selected !== undefined && writing.ticking === undefined

  function leaveByKey(press: KeyboardEvent) {
    if (press.key !== 'Escape' || !mayLeave || keyClaimed(press) || takesText(press.target)) return
    claimKey(press)
    choose()
  }
  function leaveBeside({ target }: MouseEvent) {
    if (mayLeave && target instanceof Element && !target.closest(PRESSED)) choose()
  }
  return (
    <div ref={body} className="landscape__body" {...asOf} onKeyDown={leaveByKey} onClick={leaveBeside}>
      {reading === 'matrix' ? <LandscapeMatrix /> : <LandscapeChain />}
    </div>
  )
}

/** What the colours and lines mean. */
function LandscapeFoot({ reading }: Pick<LandscapeBodyProps, 'reading'>) {
  const { t } = useStrings()
  const { dispatch } = useScopeSession()
  const { colouring, readOnly, showing, view } = useLandscape()
  const { lens, setLens } = showing
  if (lens === undefined && reading === 'matrix') return null
  const mayKeep = !readOnly && lens !== view.colourBy
  return (
    <footer className="landscape__foot">
      {lens && (
        <KeyStrip
          title={t(COLOUR_WORD[lens])}
          values={colouring.values}
          pressed={colouring.pressed}
          onPress={colouring.press}
          onKeep={
            mayKeep
              ? () => void dispatch({ type: 'diagram.update', id: view.id, patch: { colourBy: lens } })
              : undefined
          }
          onClose={{ label: t('landscape.lensOff'), press: () => setLens(undefined) }}
        />
      )}
      {reading === 'chain' && <LineLegend />}
    </footer>
  )
}

function EmptyLandscape() {
  const { t } = useStrings()
  const { onAdd, readOnly } = useLandscape()
  return (
    <PageState
      state="empty"
      title={t('landscape.emptyTitle')}
      body={t('landscape.emptyBody')}
      {...(!readOnly && {
        action: {
          label: t('landscape.emptyService'),
          onPress: () => onAdd({ kind: 'platformService' }),
        },
        steps: <Button onClick={() => onAdd({ kind: 'platform' })}>{t('landscape.emptyPlatform')}</Button>,
      })}
    />
  )
}
