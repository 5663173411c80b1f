import './learnPage.css'
import { useEffect } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PageDialog } from '#renderer/kit/pages/PageDialog.tsx'
import { PageHead } from '#renderer/kit/pages/PageHead.tsx'
import { PageState } from '#renderer/kit/pages/PageState.tsx'
import { Tabs } from '#renderer/kit/tabs/Tabs.tsx'
import { useChoose, usePlace } from '#renderer/shell/frame/usePlace.ts'
import { useDrawnOn } from '#renderer/shell/parts/useDrawnOn.ts'
import type { SourceScreenProps } from '#renderer/shell/sources/sourceScreens.ts'

import type { ProgressClient } from '../progress/progressClient.ts'
import { PathList } from './PathList.tsx'
import { Progress } from './Progress.tsx'

export interface LearnPageProps extends Pick<SourceScreenProps, 'open'> {
  progress: ProgressClient | undefined
  onClose: () => void
}

/** What somebody can learn here, and how far they are. */
export function LearnPage({ progress, open, onClose }: LearnPageProps) {
  const { t } = useStrings()
  useDrawnOn(progress?.onChange)
  useEffect(() => void progress?.ask(), [progress])
  const { tab } = usePlace()
  const choose = useChoose()
  const isHidden = progress?.now()?.scoringHidden === true
  const shown = tab === 'progress' && !isHidden ? 'progress' : 'learn'
  const title = t(isHidden ? 'hosted.learn.page.titleOnly' : 'hosted.learn.page.title')
  return (
    <PageDialog onClose={onClose} aria-label={title}>
      <div className="learn-page">
        <PageHead title={title} meta={t('hosted.learn.page.private')} />
        {!isHidden && (
          <Tabs
            label={title}
            value={shown}
            onChange={(next) => choose({ tab: next })}
            items={[
              { value: 'learn', label: t('hosted.learn.page.tab.learn') },
              { value: 'progress', label: t('hosted.learn.page.tab.progress') },
            ]}
          />
        )}
        {body()}
      </div>
    </PageDialog>
  )

  function body() {
    if (progress?.absent()) return <PageState state="empty" title={t('hosted.learn.page.none')} />
    if (!progress || progress.failed()) {
      return <PageState state="unreadable" body={t('hosted.learn.page.failed')} />
    }
    const answer = progress.now()
    if (!answer) return <PageState state="loading" />
    return shown === 'learn' ? (
      <PathList progress={progress} answer={answer} onClose={onClose} />
    ) : (
      <Progress progress={progress} answer={answer} open={open} />
    )
  }
}
