import { ShareLinkDialog } from '#renderer/kit/prompts/ShareLinkDialog.tsx'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { sourceLabel } from '#renderer/shell/sources/sourceLabel.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'
import { useSourceScreens } from '#renderer/shell/sources/useSourceScreens.ts'
import { ShellBoundary } from '#renderer/shell/window/ShellBoundary.tsx'

import { useFrameScreens } from '../frameScreens.ts'

/** What every kind of source has to tell. One whose way in was just pressed is not open yet, and asks here. */
export function AppNotices() {
  const { chromes } = useParts().props
  const screenProps = useSourceScreens()
  return chromes.map(({ kind, chrome: Chrome }) => (
    <ShellBoundary key={kind} where="sourceChrome">
      <Chrome {...screenProps(kind)} />
    </ShellBoundary>
  ))
}

/** The questions and answers that may stand over any screen. */
export function AppDialogs() {
  const { kind, sayings, source } = useShell()
  const { agentServer, commands, props, services, share } = useParts()
  const { ConnectAgent } = useFrameScreens()
  const labelKey = sayings?.labelKey
  return (
    <>
      {agentServer.dialogOpen && <ConnectAgent />}
      <ShareLinkDialog
        answer={share.answer}
        example={props.visiting !== undefined}
        place={labelKey && sourceLabel(source, services.s, kind.chip?.(), labelKey)}
        onCopy={() => share.copy()}
        onClose={() => share.close()}
        onSaveCopy={() => commands.bus.send({ type: 'export' })}
      />
    </>
  )
}
