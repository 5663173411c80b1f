import './findings.css'
import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import type { CheckMark } from '#renderer/model/kinds/checkMark.ts'
import { toggled } from '#renderer/model/lists/toggled.ts'
import { useSessionSet } from '#renderer/shell/folds/useSessionSet.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { FoldLine } from './FoldLine.tsx'

interface AcceptedFinding extends Pick<CheckMark, 'on' | 'reason'> {
  readonly key: string
  readonly sentence: string
  /** Absent where the person may not change the scope that keeps the mark. */
  readonly onTakeBack?: (() => void) | undefined
}

interface AcceptedFindingsProps {
  readonly items: readonly AcceptedFinding[]
  /** Under this key the window remembers whether they are unfolded. */
  readonly remember?: string | undefined
}

/** What was accepted as intended, with its day and reason. */
export function AcceptedFindings({ items, remember }: AcceptedFindingsProps) {
  const { t, language } = useStrings()
  const [folds, setFolds] = useSessionSet(remember === undefined ? undefined : `${remember}\0accepted`)
  if (items.length === 0) return null

  const isOpen = folds.has('open')
  return (
    <section className="findings-accepted">
      <FoldLine isOpen={isOpen} guide="findings.accepted" onTurn={() => setFolds(toggled(folds, 'open'))}>
        {t('check.mark.accepted', { count: items.length })}
      </FoldLine>
      {isOpen && (
        <ul>
          {items.map(({ key, sentence, reason, on, onTakeBack }) => (
            <li key={key}>
              <p>{sentence}</p>
              <small>
                {reasonSaid(reason, t)} · {t('check.mark.on', { day: formatDay(on, language) })}
              </small>
              {onTakeBack && (
                <Button
                  size="small"
                  variant="quiet"
                  aria-label={`${t('check.mark.takeBack')}: ${sentence}`}
                  data-guide="findings.takeBack"
                  onClick={onTakeBack}
                >
                  {t('check.mark.takeBack')}
                </Button>
              )}
            </li>
          ))}
        </ul>
      )}
    </section>
  )
}

export function reasonSaid(reason: string | undefined, t: Translate): string {
  return reason ? `“${reason}”` : t('check.mark.noReason')
}
