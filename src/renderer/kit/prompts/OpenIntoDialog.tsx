import { type ReactNode, useState } from 'react'

import type { Translate } from '#shared/words/interpolate.ts'

import { Dialog } from '../dialogs/Dialog.tsx'
import { DialogChoices } from '../dialogs/DialogChoices.tsx'
import { DialogDanger, DialogFacts } from '../dialogs/DialogFacts.tsx'
import type { DialogAct } from '../dialogs/DialogFooter.tsx'
import { useStrings } from '../language/useStrings.ts'

/** Where a file is to go that is opened over a place with work in it. */
export interface DestinationQuestion {
  /** The file's name. */
  readonly file: string
  /** The name of the place that would be written over. */
  readonly here: string
  readonly canGoElsewhere: boolean
  /** The file's top scope. */
  readonly holdsName?: string | undefined
  /** What the file holds, in words. */
  readonly holds?: string | undefined
  /** How many scopes below the place would be written over too. */
  readonly below?: number | undefined
  /** The place takes a snapshot before it is written over. */
  readonly keepsHistory?: boolean | undefined
  readonly canSaveCopyFirst?: boolean | undefined
  /** The file puts an earlier state of the place back. */
  readonly puttingBack?: boolean | undefined
}

export type Destination = 'elsewhere' | 'here' | 'copyFirst'

export interface OpenIntoProps {
  question: DestinationQuestion
  /** Without a destination the person cancelled. */
  onAnswer: (destination?: Destination) => void
}

export function OpenIntoDialog({ question, onAnswer }: OpenIntoProps) {
  const { canGoElsewhere, keepsHistory, puttingBack } = question
  if (canGoElsewhere) return <ChoosePlace question={question} onAnswer={onAnswer} />
  if (keepsHistory || puttingBack) return <OpenHere question={question} onAnswer={onAnswer} />
  return <ReplaceForGood question={question} onAnswer={onAnswer} />
}

function ChoosePlace({ question, onAnswer }: OpenIntoProps) {
  const { t } = useStrings()
  const [place, choose] = useState<Destination>('elsewhere')
  const title = t('openInto.title', { name: question.file })
  const here = { label: t('openInto.here', { scope: question.here }), danger: losesWork(question) }
  return (
    <Question
      title={title}
      question={question}
      onAnswer={onAnswer}
      outcome={
        place === 'here'
          ? { ...here, onClick: () => onAnswer('here') }
          : { label: t('openInto.elsewhere'), onClick: () => onAnswer('elsewhere') }
      }
    >
      <DialogChoices
        label={title}
        value={place}
        onChange={choose}
        options={[
          { value: 'elsewhere', label: t('openInto.newPlace'), effect: t('openInto.newPlaceEffect') },
          { value: 'here', ...here, effect: effectHere(question, t) },
        ]}
      />
    </Question>
  )
}

function OpenHere({ question, onAnswer }: OpenIntoProps) {
  const { t } = useStrings()
  return (
    <Question
      title={t('openInto.title', { name: question.file })}
      question={question}
      onAnswer={onAnswer}
      outcome={{ label: t('openInto.here', { scope: question.here }), onClick: () => onAnswer('here') }}
    >
      <p>{effectHere(question, t)}</p>
    </Question>
  )
}

function ReplaceForGood({ question, onAnswer }: OpenIntoProps) {
  const { t } = useStrings()
  const { file, here: scope, below: count = 0, canSaveCopyFirst } = question
  return (
    <Question
      title={t('openInto.replaceTitle', { name: file })}
      question={question}
      onAnswer={onAnswer}
      also={
        canSaveCopyFirst && {
          label: t('openInto.copyFirst', { scope }),
          onClick: () => onAnswer('copyFirst'),
        }
      }
      outcome={{ label: t('openInto.replaceAndLose'), danger: true, onClick: () => onAnswer('here') }}
    >
      <DialogDanger
        title={count > 0 ? t('openInto.goneBelow', { scope, count }) : t('openInto.gone', { scope })}
      >
        {t('openInto.noHistoryHere')}
      </DialogDanger>
    </Question>
  )
}

interface QuestionProps extends OpenIntoProps {
  title: string
  outcome: DialogAct
  also?: DialogAct | false | undefined
  children: ReactNode
}

/** What the three forms share: the facts of the file first, and a way out that answers nothing. */
function Question({
  title,
  question: { holdsName, holds },
  onAnswer,
  outcome,
  also,
  children,
}: QuestionProps) {
  const { t } = useStrings()
  const cancel = () => onAnswer()
  return (
    <Dialog
      open
      size="m"
      title={title}
      onClose={cancel}
      actions={{ cancel: { label: t('common.cancel'), onClick: cancel }, also: [also], outcome }}
    >
      {holdsName && <DialogFacts title={t('openInto.inFile', { name: holdsName })}>{holds}</DialogFacts>}
      {children}
    </Dialog>
  )
}

const losesWork = ({ keepsHistory, puttingBack }: DestinationQuestion) => !keepsHistory && !puttingBack

function effectHere(question: DestinationQuestion, s: Translate): string {
  const { here: scope, below: count = 0, keepsHistory, puttingBack } = question
  if (puttingBack) return s('openInto.herePutsBack', { scope })
  const writes =
    count > 0 ? s('openInto.writesOverBelow', { scope, count }) : s('openInto.writesOver', { scope })
  return `${writes} ${keepsHistory ? s('openInto.snapshotFirst') : s('openInto.noWayBack')}`
}
