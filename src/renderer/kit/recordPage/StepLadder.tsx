/*
 * Draws a record's stages as an ordered list, in the order given. The state of each stage comes
 * from the caller; nothing here checks that just one is current.
 */
import '../tabs/spoken.css'
import './nextStep.css'
import { useStrings } from '../language/useStrings.ts'

export interface Step {
  readonly id: string
  readonly label: string
  readonly state: 'done' | 'current' | 'todo'
}

export interface StepLadderProps {
  steps: readonly Step[]
  /** In one line, or one under the other. */
  orientation?: 'along' | 'down' | undefined
  label?: string | undefined
}

/** Where a record stands among its stages. */
export function StepLadder({ steps, orientation = 'along', label }: StepLadderProps) {
  const { t } = useStrings()
  // The current stage is marked through aria-current, while a finished one gets an added text,
  // since ARIA has no matching mark for done.
  return (
    <ol className="kit-steps" aria-label={label ?? t('kit.next.standing')} data-orientation={orientation}>
      {steps.map((step) => (
        <li
          key={step.id}
          data-state={step.state}
          aria-current={step.state === 'current' ? 'step' : undefined}
        >
          <i aria-hidden />
          {step.label}
          {step.state === 'done' && <span className="kit-spoken"> ({t('kit.next.done')})</span>}
        </li>
      ))}
    </ol>
  )
}
