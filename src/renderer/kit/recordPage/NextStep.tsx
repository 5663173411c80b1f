import '../buttons/link.css'
import './nextStep.css'
import type { ReactNode } from 'react'

import { Button } from '../buttons/Button.tsx'
import { useStrings } from '../language/useStrings.ts'
import { type Step, StepLadder, type StepLadderProps } from './StepLadder.tsx'

export interface NextAction {
  readonly label: string
  readonly primary?: boolean | undefined
  /** It follows on what the person has just done, and takes the focus. */
  readonly autoFocus?: boolean | undefined
  /** Refused while anything holds the move back. Words say why in place of a count. */
  readonly held?: boolean | string | undefined
  readonly onPress: () => void
  readonly dataGuide?: string | undefined
  readonly testId?: string | undefined
}

/** What holds a move back. One without words is only counted. */
interface Hold {
  readonly label?: string | undefined
  /** Leads to where it can be lifted. */
  readonly onPress?: (() => void) | undefined
}

export interface NextStepProps {
  steps?: readonly Step[] | undefined
  orientation?: StepLadderProps['orientation']
  stepsLabel?: string | undefined
  question?: ReactNode
  actions?: readonly NextAction[] | undefined
  holds?: readonly Hold[] | undefined
  /** In place of question and actions, once the record has no next move. */
  ended?: ReactNode
  /** One line, without the ladder and what the holds are. */
  inline?: boolean | undefined
  dataGuide?: string | undefined
}

/** Asks for a record's next move, and says what still holds it back. */
export function NextStep({ inline = false, ...next }: NextStepProps) {
  return inline ? <NextLine {...next} /> : <NextCard {...next} />
}

function NextLine({ question, actions = [], holds = [], ended, dataGuide }: NextStepProps) {
  return (
    <div className="kit-next" data-guide={dataGuide}>
      {ended ?? (
        <>
          {question !== undefined && <strong>{question}</strong>}
          <NextActions actions={actions} holds={holds.length} />
          <HoldCount holds={holds.length} />
        </>
      )}
    </div>
  )
}

function NextCard({
  steps,
  orientation,
  stepsLabel,
  question,
  actions = [],
  holds = [],
  ended,
  dataGuide,
}: NextStepProps) {
  const { t } = useStrings()
  return (
    <div className="kit-next-card" data-guide={dataGuide}>
      {steps && <StepLadder steps={steps} orientation={orientation} label={stepsLabel} />}
      {ended !== undefined ? (
        <p>{ended}</p>
      ) : (
        <div className="kit-next-card__box">
          <small>{t('kit.next.next')}</small>
          {question !== undefined && <strong>{question}</strong>}
          {actions.length > 0 && (
            <div className="kit-next">
              <NextActions actions={actions} holds={holds.length} />
              <HoldCount holds={holds.length} />
            </div>
          )}
          {holds.length > 0 && <HoldList holds={holds} />}
        </div>
      )}
    </div>
  )
}

function HoldList({ holds }: { holds: readonly Hold[] }) {
  const { t } = useStrings()
  return (
    <ul aria-label={t('kit.next.holdsLabel')}>
      {holds.map(({ label, onPress }, at) => (
        <li key={at}>
          {onPress ? (
            <button type="button" className="kit-link" onClick={onPress}>
              {label}
            </button>
          ) : (
            label
          )}
        </li>
      ))}
    </ul>
  )
}

function NextActions({ actions, holds }: { actions: readonly NextAction[]; holds: number }) {
  const { t } = useStrings()
  const counted = t('kit.next.holds', { count: holds })
  return actions.map(({ label, primary, autoFocus, held, onPress, dataGuide, testId }) => (
    <Button
      key={label}
      variant={primary ? 'primary' : 'plain'}
      autoFocus={autoFocus}
      reason={typeof held === 'string' ? held : held && holds > 0 ? counted : undefined}
      data-guide={dataGuide}
      data-testid={testId}
      onClick={onPress}
    >
      {label}
    </Button>
  ))
}

function HoldCount({ holds }: { holds: number }) {
  const { t } = useStrings()
  return holds > 0 && <small>{t('kit.next.holds', { count: holds })}</small>
}
