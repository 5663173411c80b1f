import './frame.css'
import { type ReactNode, useCallback, useMemo, useState } from 'react'

import { guideMarks } from '#renderer/kit/guide/guideMarks.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { type PlaceHost, PlaceHostContext } from '#renderer/kit/pages/placeHostContext.ts'
import { WINDOW_BAR } from '#renderer/kit/pages/windowBar.ts'
import { useFrameStore } from '#renderer/shell/frame/usePlace.ts'

export interface FrameProps {
  readonly rowOne: ReactNode
  readonly rowTwoStart: ReactNode
  readonly rowTwoEnd: ReactNode
  readonly band?: ReactNode
  readonly tree?: ReactNode
  readonly panel?: ReactNode
  /** Which panel that is. */
  readonly panelName?: string | undefined
  /** A page is the current place. */
  readonly pageUp: boolean
  /** The source marks the window with its colour. */
  readonly accented: boolean
  /** The view. */
  readonly children: ReactNode
}

/** The regions around every screen. */
export function Frame(props: FrameProps) {
  const { t } = useStrings()
  const { pageUp } = props
  const [page, setPage] = useState<HTMLElement | null>(null)
  const [views, setViews] = useState<HTMLElement | null>(null)
  const frame = useFrameStore()
  const scope = useCallback(() => frame.get().place.scope, [frame])
  const host = useMemo<PlaceHost | undefined>(
    () => (page && views ? { page, views, pageUp, scope } : undefined),
    [page, views, pageUp, scope],
  )

  return (
    <PlaceHostContext value={host}>
      <div className="kit-frame" data-panel={props.panelName}>
        {props.accented && <div className="kit-frame__accent" />}
        <header className={`kit-frame__one ${WINDOW_BAR}`} data-testid="shell-toolbar" {...guideMarks.bar}>
          {props.rowOne}
        </header>
        <nav className="kit-frame__two" aria-label={t('frame.places')} {...guideMarks.bar}>
          {props.rowTwoStart}
          <div className="kit-frame__views" ref={setViews} />
          <span className="kit-frame__space" />
          {props.rowTwoEnd}
        </nav>
        {props.band}
        <div className="kit-frame__body">
          {props.tree}
          <main className="kit-frame__main">
            {/* A page that opened before its host stood would be made anew in it, without what was typed. */}
            <div className="kit-frame__view">{host && props.children}</div>
            <div className="kit-frame__pages" ref={setPage} />
          </main>
          {props.panel && (
            <div className="kit-frame__panel" data-testid="frame-panel" tabIndex={-1} {...guideMarks.panel}>
              {props.panel}
            </div>
          )}
        </div>
      </div>
    </PlaceHostContext>
  )
}
