import './nextStep.css'
import type { ReactNode } from 'react'

import { Button } from '../buttons/Button.tsx'
import { useStrings } from '../language/useStrings.ts'

export interface NextAction {
  readonly label: string
  readonly primary?: boolean | undefined
  /** It follows on what the person has just done, and takes the focus. */
  readonly autoFocus?: boolean | undefined
  /** Why it cannot be done yet. */
  readonly refused?: string | undefined
  readonly onPress: () => void
  readonly dataGuide?: string | undefined
  readonly testId?: string | undefined
}

export interface NextStepProps {
  question?: ReactNode
  actions: readonly NextAction[]
  /** How many things still hold the move back. */
  open?: number | undefined
  dataGuide?: string | undefined
}

/** Asks for a record's next move. */
export function NextStep({ question, actions, open = 0, dataGuide }: NextStepProps) {
  const { t } = useStrings()
  return (
    <div className="kit-next" data-guide={dataGuide}>
      {question !== undefined && <strong>{question}</strong>}
      <NextActions actions={actions} />
      {open > 0 && <small>{t('kit.next.holds', { count: open })}</small>}
    </div>
  )
}

/** The same question where it is the one thing to answer. */
export function NextCard({ question, actions }: Pick<NextStepProps, 'actions' | 'question'>) {
  const { t } = useStrings()
  return (
    <div className="kit-next-card">
      <small>{t('kit.next.next')}</small>
      <strong>{question}</strong>
      <div className="kit-next">
        <NextActions actions={actions} />
      </div>
    </div>
  )
}

function NextActions({ actions }: Pick<NextStepProps, 'actions'>) {
  return actions.map(({ label, primary, autoFocus, refused, onPress, dataGuide, testId }) => (
    <Button
      key={label}
      variant={primary ? 'primary' : 'plain'}
      autoFocus={autoFocus}
      reason={refused}
      data-guide={dataGuide}
      data-testid={testId}
      onClick={onPress}
    >
      {label}
    </Button>
  ))
}
