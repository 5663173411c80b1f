import { useMemo } from 'react'

import { PANEL_HELP } from '#renderer/kit/guide/helpTopics.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Panel } from '#renderer/kit/panels/Panel.tsx'
import { scopeAt } from '#renderer/model/treeIndex/scopeTree.ts'
import { useChoose, useFrame, useFrameStore } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { scopeActivity } from '#renderer/shell/scopeActivity/scopeActivity.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'

import { ActivityLines } from './ActivityLines.tsx'
import { useSessionSteps } from './useSessionSteps.ts'

/** What was done in the scope that is up, by this person and by others. */
export function ActivityPanel() {
  const { t } = useStrings()
  const choose = useChoose()
  const { bus } = useParts().commands
  const { publishesSteps } = useShell()
  const screen = useFrame(useFrameStore(), 'screen')
  const workspace = screen?.kind === 'workspace' ? screen : undefined
  const steps = useSessionSteps()
  const keptAtHome = useKeptAtHome(screen?.kind === 'home' ? screen.path : undefined)
  return (
    <Panel
      kind={t('shell.activity')}
      name={screen?.name || t('shell.activity')}
      facts={workspace && !publishesSteps && t('frame.activityUndo')}
      helpAt={PANEL_HELP.activity}
      dataGuide="frame.activity"
      onClose={() => choose({ panel: undefined })}
      helpLink={{ label: t('menu.history'), onPress: () => bus.send({ type: 'history' }) }}
    >
      <ActivityLines steps={steps} recent={workspace?.recentActivity ?? keptAtHome} />
    </Panel>
  )
}

/** A home has no session, but what a shared place keeps of its scope can be read there too. */
function useKeptAtHome(path: string | undefined) {
  const { kind, repositories } = useShell()
  const { tree } = useParts().organisation
  const id = path === undefined ? undefined : scopeAt(tree, path)?.id
  const { recentActivity } = kind
  return useMemo(
    () => recentActivity && scopeActivity(id, async (scope) => recentActivity(scope), repositories.history),
    [id, recentActivity, repositories.history],
  )
}
