/*
 * Lists the candidate causes as buttons, and one press answers the question with that cause.
 * `answerWhy` prepares the change from the question, the cause and the strength, and `answer`
 * receives it together with the cause's id and whether it is a root cause. Without candidates a
 * note appears, and writing a new cause remains possible.
 */
import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useLeaveSurface } from '#renderer/kit/drafts/leaveWithDrafts.ts'
import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { isRootCause } from '#renderer/model/analysis/causes.ts'
import type { CauseStrength } from '#renderer/model/kinds/cause.ts'

import { causeCandidate } from '../dialogs/fields/CausePicker.tsx'
import { answerWhy, type AnswerProps } from './whyAsk.ts'

interface KnownAnswersProps extends AnswerProps {
  /**
   * Chosen outside this list; it applies to whichever cause is pressed.
   */
  readonly strength: CauseStrength
  readonly onWrite: () => void
  readonly onClose: () => void
}

/** Answers with a cause that is there. */
export function KnownAnswers(props: KnownAnswersProps) {
  // While `working` is set the candidates are disabled, so a second press cannot send a second
  // answer.
  const { ask, candidates, working, answer, strength, onWrite, onClose } = props
  const { t } = useStrings()
  // Cancelling passes through `leave` so that drafts are considered before closing, while
  // switching to writing calls `onWrite` directly.
  const leave = useLeaveSurface()
  return (
    <div className="obs-form">
      {candidates.length === 0 && <FieldText>{t('observation.linkNone')}</FieldText>}
      <ul className="obs-pick">
        {candidates.map((cause) => (
          <li key={cause.id}>
            <Button
              variant="quiet"
              disabled={working}
              onClick={() => answer(cause.id, isRootCause(cause), answerWhy(ask, cause.id, strength))}
            >
              {causeCandidate(cause).label}
            </Button>
          </li>
        ))}
      </ul>
      <div className="obs-form__acts">
        <Button onClick={onWrite}>{t('observation.ladderWriteNew')}</Button>
        <Button variant="quiet" onClick={() => leave(onClose)}>
          {t('common.cancel')}
        </Button>
      </div>
    </div>
  )
}
