import { type ReactNode, useEffect, useEffectEvent } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { ScopeSession } from '#renderer/shell/sources/scopeSession.ts'
import type { SlotProps } from '#renderer/shell/sources/sourceScreens.ts'

import { theirSide } from '../changes/theirSide.ts'
import type { SettleChoice } from '../conflicts/settleCommand.ts'
import { ReportButton, type ReportProblem } from '../feedback/ReportButton.tsx'
import type { Resolution } from '../pending/conflict.ts'
import type { SessionWork } from '../pending/pendingWork.ts'
import { settle, settleQuestion } from './settleQuestion.ts'
import { WhichHolds } from './WhichHolds.tsx'

interface QuestionProps extends Pick<SlotProps, 'closePanel' | 'open'> {
  conflict: Resolution
  /** With its answer nothing is left to ask. */
  isLast: boolean
  work: SessionWork
  session: ScopeSession
  onReport: ReportProblem | undefined
}

/** What becomes of one change that met another. */
export function Question({ conflict, isLast, work, session, open, closePanel, onReport }: QuestionProps) {
  const { t } = useStrings()
  useShownOnBoard(conflict, open)
  const isStuck = work.unsettleable().some(({ changeId }) => changeId === conflict.changeId)
  const question = settleQuestion(conflict, session.indexed(), isStuck)

  function answer(choice: SettleChoice) {
    settle(conflict, choice, { work, session })
    const isSettled = !work.unresolved().some(({ changeId }) => changeId === conflict.changeId)
    if (isSettled && isLast) closePanel()
  }
  const drop = <Button onClick={() => answer({ keep: 'theirs' })}>{t('hosted.settle.drop')}</Button>
  switch (question.asks) {
    case 'drop':
      return (
        <Shape sentence={t(question.key, { who: theirSide(conflict, t).who })}>
          {drop}
          {isStuck && (
            <ReportButton
              onReport={onReport}
              problem={{ where: 'hosted.settle', key: question.key, message: t(question.key) }}
            />
          )}
        </Shape>
      )
    case 'keepOrDrop':
      return (
        <Shape sentence={t('hosted.settle.lost')}>
          <Button variant="primary" onClick={() => answer({ keep: 'mine' })}>
            {t('hosted.settle.keepYours')}
          </Button>
          {drop}
        </Shape>
      )
    case 'which':
      return (
        <WhichHolds
          conflict={conflict}
          model={session.indexed()}
          {...question}
          onAnswer={answer}
          onLater={closePanel}
        />
      )
  }
}

function Shape({ sentence, children }: { sentence: string; children: ReactNode }) {
  return (
    <>
      <p>{sentence}</p>
      <div className="hosted-settle__acts">{children}</div>
    </>
  )
}

/** The board behind the question shows what it is about. */
function useShownOnBoard({ command, scope }: Resolution, open: SlotProps['open']) {
  const { type, id } = command
  const element = type === 'element.update' && typeof id === 'string' ? id : undefined
  const show = useEffectEvent((select: string) =>
    open({ scope, page: 'board', panel: 'settle', select }, { by: 'provider' }),
  )
  useEffect(() => {
    if (element !== undefined) show(element)
  }, [element])
}
