import type { ReactNode } from 'react'

import { RequirementsGrid } from '#renderer/lazyParts.ts'
import { formatObservationNumber } from '#renderer/model/analysis/labels.ts'
import { formatAdrNumber } from '#renderer/model/decisions/decisions.ts'
import { STATUS_LABEL } from '#renderer/model/decisions/decisionStatus.ts'
import { aspectByNumber } from '#renderer/model/principles/aspects.ts'
import {
  principleFromRef,
  type RefFields,
  refKindOf,
  scopeFromRef,
} from '#renderer/model/references/parseRef.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { EvaluationRef } from './EvaluationRef.tsx'
import { PrincipleQuote } from './PrincipleQuote.tsx'
import { RecordLine } from './RecordLine.tsx'
import type { ReferenceReads, ReferredRecords } from './referenceReads.ts'
import { RefLink } from './RefLink.tsx'

/** Draws what a “ref” block refers to; nothing where that is gone. */
export function drawRef(
  fields: RefFields,
  reads: ReferenceReads,
  t: Translate,
  nameOfScope: (path: string) => string,
): ReactNode {
  const kind = refKindOf(fields)
  const said = kind && fields.get(kind)
  if (!said) return undefined
  if (kind === 'principle') return drawPrinciple(said, fields.get('aspect'), reads)
  if (kind === 'evaluation') return drawEvaluation(said, fields, reads, t, nameOfScope)
  return recordRef(kind, said, reads.records, t)
}

function drawPrinciple(said: string, number: string | undefined, reads: ReferenceReads): ReactNode {
  const kept = principleFromRef(said)
  const principle = kept && reads.principle(kept.scope, kept.id)
  if (!principle) return undefined

  const aspect = number === undefined ? undefined : aspectByNumber(principle, Number(number))
  if (number !== undefined && !aspect) return undefined
  const onOpen = () => reads.openPrinciple(kept.scope, kept.id)
  return <PrincipleQuote principle={principle} aspect={aspect} onOpen={onOpen} />
}

function drawEvaluation(
  blockId: string,
  fields: RefFields,
  reads: ReferenceReads,
  t: Translate,
  nameOfScope: (path: string) => string,
): ReactNode {
  const block = reads.block(blockId)?.block
  const said = fields.get('scope')
  if (!block) return undefined
  if (said === undefined) {
    return (
      <>
        <RequirementsGrid block={block} />
        <p>
          <RefLink onOpen={() => reads.openBlock(blockId)}>
            {t('refs.openBlock', { name: block.name })}
          </RefLink>
        </p>
      </>
    )
  }

  const weighed = reads.evaluation(blockId, scopeFromRef(said))
  if (!weighed) return undefined
  const { scope, evaluation } = weighed
  const at = fields.get('at')
  return (
    <EvaluationRef
      key={JSON.stringify([blockId, scope, at])}
      block={block}
      evaluation={evaluation}
      scope={scope}
      scopeName={nameOfScope(scope)}
      at={at}
      print={fields.get('print')}
      stoodAt={reads.stoodAt}
      onOpen={() => reads.openBlock(blockId, scope)}
    />
  )
}

function recordRef(
  kind: 'decision' | 'observation',
  id: string,
  records: ReferredRecords | undefined,
  t: Translate,
): ReactNode {
  if (!records) return <p>{t('refs.elsewhere', { what: `${kind}: ${id}` })}</p>
  if (kind === 'decision') {
    const decision = records.decision(id)
    return (
      decision && (
        <RecordLine
          code={formatAdrNumber(decision.number)}
          title={decision.title}
          status={t(STATUS_LABEL[decision.status])}
          onOpen={() => records.openDecision(id)}
        />
      )
    )
  }
  const observation = records.observation(id)
  return (
    observation && (
      <RecordLine
        code={formatObservationNumber(observation.number)}
        title={observation.title}
        onOpen={() => records.openObservation(id)}
      />
    )
  )
}
