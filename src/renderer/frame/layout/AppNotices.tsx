import { ShareLinkDialog } from '#renderer/kit/prompts/ShareLinkDialog.tsx'
import { sourceLabel } from '#renderer/shell/sources/sourceLabel.ts'

import type { FrameGiven } from '../frameParts.ts'
import { SourceSlot } from './SourceSlot.tsx'
import { chromeProps } from './sourceSlots.tsx'

interface Given {
  readonly parts: FrameGiven
}

/** What every kind of source has to tell. One whose way in was just pressed is not open yet, and asks here. */
export function AppNotices({ parts }: Given) {
  return parts.provider.chromes.map(({ kind, chrome: Chrome }) => (
    <SourceSlot key={kind} parts={parts} where="sourceChrome">
      <Chrome {...chromeProps(parts, kind)} />
    </SourceSlot>
  ))
}

/** The pages of the frame itself. */
export function FramePages({ parts }: Given) {
  const { Preferences } = parts.screens ?? {}
  return Preferences && <Preferences parts={parts} />
}

/** The questions and answers that may stand over any screen. */
export function AppDialogs({ parts }: Given) {
  const { commands, props, provider, screens, services, share, source } = parts
  const { ConnectAgent, questions } = screens ?? {}
  const labelKey = props.provider.sayings?.labelKey
  return (
    <>
      {questions}
      {ConnectAgent && <ConnectAgent parts={parts} />}
      <ShareLinkDialog
        answer={share.answer}
        example={props.visiting !== undefined}
        place={labelKey && sourceLabel(source, services.s, provider.chip, labelKey)}
        onCopy={() => share.copy()}
        onClose={() => share.close()}
        onSaveCopy={() => commands.bus.send({ type: 'export' })}
      />
    </>
  )
}
