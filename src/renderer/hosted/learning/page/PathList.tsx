import { useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { List } from '#renderer/kit/list/List.tsx'
import { PageState } from '#renderer/kit/pages/PageState.tsx'
import type { ProgressAnswer } from '#shared/protocol/progressAnswer.ts'

import { requiredSteps } from '../paths/learningPath.ts'
import { offeredPaths, PATH_GROUPS } from '../paths/pathList.ts'
import { pathKey } from '../paths/pathWords.ts'
import type { ProgressClient } from '../progress/progressClient.ts'
import { PathReader } from './PathReader.tsx'
import { pathStatus } from './pathStatus.ts'

interface PathListProps {
  progress: ProgressClient
  answer: ProgressAnswer
  /** Leaves the page. */
  onClose: () => void
}

export function PathList({ progress, answer, onClose }: PathListProps) {
  const { t, language } = useStrings()
  const [openId, setOpen] = useState<string>()
  const offered = offeredPaths(answer)
  if (offered.length === 0) return <PageState state="empty" title={t('hosted.learn.page.none')} />

  const groups = PATH_GROUPS.map(({ id, paths }) => ({
    id,
    paths: paths.flatMap((each) => offered.find(({ path }) => path.id === each) ?? []),
  })).filter(({ paths }) => paths.length > 0)
  const open = offered.find(({ path }) => path.id === openId)
  return (
    <>
      <List
        label={t('hosted.learn.page.tab.learn')}
        data-guide="learn.paths"
        rowGuide="learn.path"
        groups={groups.map(({ id, paths }) => ({
          id,
          label: t(`hosted.learn.group.${id}`),
          rows: paths.map((each) => ({
            id: each.path.id,
            text: t(pathKey(each.path.id, 'name')),
            note: `${t('hosted.learn.page.steps', { count: requiredSteps(each.path).length })} · ${pathStatus(each, offered, t, language)}`,
          })),
        }))}
        selectedId={openId}
        onOpen={setOpen}
      />
      {answer.scoringHidden && (
        <div>
          <Button size="small" variant="quiet" onClick={() => void progress.hideScoring(false)}>
            {t('hosted.learn.page.show')}
          </Button>
        </div>
      )}
      {open && (
        <PathReader
          offered={open}
          ids={groups.flatMap(({ paths }) => paths.map(({ path }) => path.id))}
          all={offered}
          onSelect={setOpen}
          onMove={(move) => {
            // The guide leads on from here.
            if (move !== 'leave') onClose()
            void progress.move({ move, path: open.path.id })
          }}
        />
      )}
    </>
  )
}
