import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Mark } from '#renderer/kit/marks/Mark.tsx'
import { DASH } from '#renderer/kit/propertyRows/inspectorRow.ts'
import { ranking } from '#renderer/model/evaluations/blockFit.ts'
import { fitWord } from '#renderer/model/evaluations/fitWord.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import type { Evaluation } from '#renderer/model/kinds/evaluation.ts'

interface OptionFitsProps {
  readonly block: Element
  readonly evaluation: Evaluation
}

/** How well each option fits a scope, the best first. */
export function OptionFits({ block, evaluation }: OptionFitsProps) {
  const { t } = useStrings()
  const options = ranking(block, evaluation)
  if (options.length === 0) return DASH
  return (
    <ul className="blocks-fits">
      {options.map(({ sbb, fit }) => (
        <li key={sbb.id}>
          {sbb.name} <span data-fails={fit.failsMust.length > 0 || undefined}>{fitWord(fit, t)}</span>{' '}
          {sbb.id === evaluation.chosen && <Mark kind="agree" label={t('blocks.chosen')} />}
        </li>
      ))}
    </ul>
  )
}
