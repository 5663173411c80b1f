import { useEffect, useState } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { EvaluationGrid } from '#renderer/lazyParts.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import type { Evaluation } from '#renderer/model/kinds/evaluation.ts'

import type { StoodAt } from './referenceReads.ts'
import { RefLink } from './RefLink.tsx'

interface EvaluationRefProps {
  block: Element
  /** As it stands now. */
  evaluation: Evaluation
  scope: string
  scopeName: string
  /** The revision of the scope at which it was referred to. */
  at?: string | undefined
  /** What it said then. */
  print?: string | undefined
  stoodAt?: StoodAt | undefined
  onOpen: () => void
}

export function EvaluationRef({
  block,
  evaluation,
  scope,
  scopeName,
  at,
  print,
  stoodAt,
  onOpen,
}: EvaluationRefProps) {
  const { t } = useStrings()
  const [stood, setStood] = useState<Awaited<ReturnType<StoodAt>>>()

  useEffect(() => {
    if (at === undefined || !stoodAt) return
    let isShown = true
    const show = (answer: typeof stood) => isShown && setStood(answer)
    stoodAt(scope, evaluation, at, print).then(show, () => show('changed'))
    return () => {
      isShown = false
    }
  }, [stoodAt, scope, evaluation, at, print])

  const shown = typeof stood === 'object' ? stood : evaluation
  return (
    <>
      <EvaluationGrid plain block={block} evaluation={shown} />
      <p className="rec-ref__line">
        <span>
          {t('refs.evaluationIn', { block: block.name, scope: scopeName })}
          {stood && ` · ${stood === 'changed' ? t('refs.changedSince') : t('refs.asItStood')}`}
        </span>
        <RefLink onOpen={onOpen}>{t('refs.openEvaluation')}</RefLink>
      </p>
    </>
  )
}
