import { PANEL_HELP } from '#renderer/kit/guide/helpTopics.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Panel } from '#renderer/kit/panels/Panel.tsx'
import { useChoose, useFrame, useFrameStore } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'

import { ActivityLines } from './ActivityLines.tsx'
import { useSessionSteps } from './useSessionSteps.ts'

/** What was done in the scope that is open, by this person and by others. */
export function ActivityPanel() {
  const { t } = useStrings()
  const choose = useChoose()
  const { bus } = useParts().commands
  const { publishesSteps } = useShell()
  const screen = useFrame(useFrameStore(), 'screen')
  const workspace = screen?.kind === 'workspace' ? screen : undefined
  const steps = useSessionSteps()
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
      <ActivityLines steps={steps} recent={workspace?.recentActivity} />
    </Panel>
  )
}
