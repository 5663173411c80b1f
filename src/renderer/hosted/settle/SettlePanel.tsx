import './settle.css'
import { useState } from 'react'

import { IconButton } from '#renderer/kit/buttons/IconButton.tsx'
import { BackIcon, ForwardIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Mark } from '#renderer/kit/marks/Mark.tsx'
import { Panel } from '#renderer/kit/panels/Panel.tsx'
import type { Notify } from '#renderer/shell/notices/useToasts.ts'
import { useDrawnOn } from '#renderer/shell/parts/useDrawnOn.ts'
import type { SlotProps } from '#renderer/shell/sources/sourceScreens.ts'

import { titleOf } from '../changes/theirSide.ts'
import { leftToSettle } from '../conflicts/leftToSettle.ts'
import type { ReportProblem } from '../feedback/ReportButton.tsx'
import type { SessionWork } from '../pending/pendingWork.ts'
import { Question } from './Question.tsx'

type SettlePanelProps = Pick<SlotProps, 'closePanel' | 'copyText' | 'open' | 'session'> & {
  work: SessionWork
  /** Whether this person may write in the scope now. */
  mayWrite?: boolean
  notify: Notify
  /** Absent where nobody takes reports. */
  onReport?: ReportProblem | undefined
}

/** Asks about the changes of the open scope that met those of others, one at a time. */
export function SettlePanel(props: SettlePanelProps) {
  const { work, session, mayWrite = true, open, closePanel, copyText, notify, onReport } = props
  const { t } = useStrings()
  const [position, setPosition] = useState(0)
  useDrawnOn(work.onChange)
  useDrawnOn(session?.steps.onChange)

  const model = session?.indexed()
  const asked = model ? leftToSettle(work.unresolvedOn(session?.scope), model).ask : []
  const total = asked.length
  if (session && total === 0 && position > 0) setPosition(0)
  const at = Math.min(position, Math.max(total - 1, 0))
  const conflict = asked[at]
  const isAlone = conflict?.competing.length === 0
  const kind = t(isAlone ? 'hosted.settle.alone' : 'hosted.settle.kind')
  const steps = total > 1 && (
    <>
      <IconButton
        size="small"
        label={t('hosted.settle.previous')}
        disabled={at === 0}
        onClick={() => setPosition(at - 1)}
      >
        <BackIcon />
      </IconButton>
      <IconButton
        size="small"
        label={t('hosted.settle.next')}
        disabled={at === total - 1}
        onClick={() => setPosition(at + 1)}
      >
        <ForwardIcon />
      </IconButton>
    </>
  )
  return (
    <Panel
      wide
      dataGuide="hosted.settle"
      kind={total > 1 ? `${kind} · ${t('hosted.settle.of', { at: at + 1, total })}` : kind}
      kindIcon={<Mark kind="review" size={12} />}
      name={(conflict && model && titleOf(conflict, model, t)) ?? kind}
      actions={steps}
      onClose={closePanel}
    >
      {conflict && session ? (
        <Question
          key={conflict.changeId}
          conflict={conflict}
          isLast={total === 1}
          {...{ work, session, mayWrite, open, closePanel, copyText, notify, onReport }}
        />
      ) : (
        <p className="hosted-settle__quiet">{t('hosted.settle.elsewhere')}</p>
      )}
    </Panel>
  )
}
