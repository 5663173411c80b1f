/*
 * Draws the list of conditions between a solution and its next phase, each marked as met or open.
 * What the conditions are and whether they hold is settled in `solutionStanding`; this part puts
 * words to them and offers a button for two that can be begun from here.
 */
import '../readers.css'
import { Button } from '#renderer/kit/buttons/Button.tsx'
import { Tooltip } from '#renderer/kit/buttons/Tooltip.tsx'
import { Mark } from '#renderer/kit/marks/Mark.tsx'
import type { Solution } from '#renderer/model/kinds/solution.ts'
import { GATE_HINT, PHASE_LABEL } from '#renderer/records/recordWords/solutionWords.ts'
import { inSentence } from '#shared/words/labelForms.ts'

import { gateWord } from '../../lifecycle/solutionActions.tsx'
import { useReader } from '../readerContext.ts'
import { solutionStanding } from './solutionStanding.ts'

/** What must hold before a solution goes on, with the ways to begin what is missing. */
export function SolutionGate({ solution }: { readonly solution: Solution }) {
  const reader = useReader()
  const { t, language, ask } = reader
  // The two buttons hang on different permissions: planning an experiment needs `canEdit`, while
  // proposing a decision needs only that `onDecide` is present.
  const { gate, canEdit, onDecide } = solutionStanding(solution, reader)
  // No gate means that there is no step to show conditions for, so not even the heading is drawn.
  if (!gate) return null

  // The heading names the phase that the gate leads to. Each condition can take the focus, so that
  // its hint is within reach of the keyboard too, and its state is repeated in spoken words
  // because the sign of an open one is hidden from screen readers. A condition that is met offers
  // no button.
  return (
    <section className="obs-gate" data-testid="solution-gate">
      <h3>{t('solution.gateTitle', { state: inSentence(t(PHASE_LABEL[gate.to]), language) })}</h3>
      <ul>
        {gate.items.map(({ item, ok }) => (
          <li key={item} data-ok={ok} data-testid={`solution-gate-${item}`}>
            {ok ? <Mark kind="agree" size={12} /> : <i aria-hidden />}
            <Tooltip title={t(GATE_HINT[item])}>
              <span tabIndex={0}>
                {t(gateWord(item, solution))}
                <span className="kit-spoken"> ({t(ok ? 'kit.next.done' : 'kit.next.holdsLabel')})</span>
              </span>
            </Tooltip>
            {!ok && canEdit && item === 'experimentPlanned' && (
              <Button size="small" onClick={() => ask.plan(solution)}>
                {t('solution.planExperiment')}
              </Button>
            )}
            {!ok && item === 'decisionAccepted' && onDecide && (
              <Button
                size="small"
                data-testid="solution-decide"
                data-guide="solution.decide"
                onClick={() => onDecide(solution.id)}
              >
                {t('solution.proposeDecision')}
              </Button>
            )}
          </li>
        ))}
      </ul>
    </section>
  )
}
