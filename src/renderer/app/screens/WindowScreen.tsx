import type { ReactNode } from 'react'

import type { AppParts } from '#renderer/app/parts/appParts.ts'
import { crashControls } from '#renderer/app/parts/crashControls.ts'
import { FirstRun } from '#renderer/frame/firstRun/FirstRun.tsx'
import { FirstRunScreen } from '#renderer/frame/firstRun/FirstRunScreen.tsx'
import type { firstRunUp } from '#renderer/frame/firstRun/firstRunUp.ts'
import type { FrameGiven } from '#renderer/frame/frameParts.ts'
import { AppFrame } from '#renderer/frame/layout/AppFrame.tsx'
import { FramePages } from '#renderer/frame/layout/AppNotices.tsx'
import { ErrorBoundary } from '#renderer/kit/errors/ErrorBoundary.tsx'
import { PageState } from '#renderer/kit/pages/PageState.tsx'
import { FrameStoreContext } from '#renderer/shell/frame/usePlace.ts'

import { AppScreen } from './AppScreen.tsx'

interface WindowScreenProps {
  readonly parts: AppParts
  readonly firstRun: ReturnType<typeof firstRunUp>
}

/** What fills the window: the question where work is kept, the first page, or the frame with the screen in it. */
export function WindowScreen({ parts, firstRun }: WindowScreenProps) {
  return (
    <Guarded parts={parts}>
      <Chosen parts={parts} firstRun={firstRun} />
    </Guarded>
  )
}

function Chosen({ parts, firstRun }: WindowScreenProps) {
  const { frame, props, provider, services } = parts
  const { language, chooseLanguage, textSize, chooseTextSize } = services.prefs
  if (props.provider.sourceNeeded) {
    return (
      <FirstRun
        waysIn={provider.offered}
        language={language}
        onLanguageChange={chooseLanguage}
        textSize={textSize}
        onTextSizeChange={chooseTextSize}
      />
    )
  }
  if (firstRun === 'up') return <FirstRunScreen parts={parts} />
  // It stays silent for as long as most organisations take to be listed.
  if (firstRun === 'waiting') return <PageState state="loading" />
  return (
    <FrameStoreContext value={frame}>
      <AppFrame parts={parts}>
        {/* A screen that fails leaves the bars, and with them the way out. */}
        <Guarded parts={parts}>
          <AppScreen parts={parts} />
          <FramePages parts={parts} />
        </Guarded>
      </AppFrame>
    </FrameStoreContext>
  )
}

function Guarded({ parts, children }: { parts: FrameGiven; children: ReactNode }) {
  const { props } = parts
  return (
    <ErrorBoundary where="app" diagnostics={props.diagnostics} controls={crashControls(props)}>
      {children}
    </ErrorBoundary>
  )
}
