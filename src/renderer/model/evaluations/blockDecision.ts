import type { Translate } from '#shared/words/interpolate.ts'

import type { Command } from '../commands/command.ts'
import { plainCommands } from '../commands/plainFamily.ts'
import { newAdr, nextAdrNumber } from '../decisions/decisions.ts'
import { draftedBody } from '../decisions/madrTemplate.ts'
import type { Citation } from '../kinds/citation.ts'
import type { Decision } from '../kinds/decision.ts'
import type { Element } from '../kinds/element.ts'
import type { BlockReference, Evaluation } from '../kinds/evaluation.ts'
import { isAboutRecord } from '../principles/citable.ts'
import { refBlock, scopeRef } from '../references/parseRef.ts'
import { type Fit, needsOf, percent, ranking } from './blockFit.ts'
import { evaluationPrint } from './evaluationPrint.ts'

export interface BlockDecisionAsked {
  readonly block: Element
  readonly evaluation: Evaluation
  /** The solution that is chosen. */
  readonly option: string
  readonly id: string
  readonly date: string
  readonly t: Translate
  /** The scope that decides. */
  readonly scope: {
    readonly path: string
    readonly name: string
    readonly decisions: readonly Decision[]
    readonly keepsBlock: boolean
    /** By which the evaluation can be shown later as it stood. */
    readonly revision?: string | undefined
  }
}

/** Drafts the decision for one solution of a building block from how the scope weighed them all. */
export function blockDecision({
  block,
  evaluation,
  option,
  id,
  date,
  t,
  scope,
}: BlockDecisionAsked): Decision {
  const { path, name: scopeName, decisions, keepsBlock, revision } = scope
  const ranked = ranking(block, evaluation)
  const chosen = ranked.find(({ sbb }) => sbb.id === option)
  const name = chosen?.sbb.name ?? option
  const needs = needsOf(block, evaluation.contexts)

  const drafted = newAdr({
    id,
    number: nextAdrNumber(decisions),
    title: t('blockDecision.title', { name, block: block.name, scope: scopeName }),
    date,
    t,
    subjectId: keepsBlock ? block.id : undefined,
  })
  const body = draftedBody(t, {
    context: t('blockDecision.context', { block: block.name, scope: scopeName }),
    drivers: (block.capabilities ?? []).flatMap(({ id: capability, text }) => {
      const level = needs.get(capability)
      return level ? [t('blockDecision.driver', { capability: text, level })] : []
    }),
    options: ranked.map(({ sbb, fit }) => `${sbb.name} — ${fitWords(fit, t)}`),
    outcome: t('blockDecision.outcome', { name, fit: fitWords(chosen?.fit, t) }),
    more: refBlock({
      evaluation: block.id,
      scope: scopeRef(path),
      // The decision itself moves the revision on, so that only the print tells whether the evaluation has changed.
      ...(revision !== undefined && { at: revision, print: evaluationPrint(evaluation) }),
    }),
  })
  return { ...drafted, body, chooses: { evaluation: evaluation.id, option } }
}

function fitWords(fit: Fit | undefined, t: Translate): string {
  if (fit && fit.failsMust.length > 0) return t('blockDecision.failsMust')
  return fit?.fit === undefined ? '—' : `${percent(fit.fit)} %`
}

/** The new decision supports the principles that the block supports in the scope that keeps it. */
export function supportsCopied(
  citations: readonly { readonly scope: string; readonly citation: Citation }[],
  block: BlockReference,
  decisionId: string,
  makeId: (prefix: string) => string,
  day: string,
): Command[] {
  return citations
    .filter(
      ({ scope, citation }) =>
        scope === block.scope && isAboutRecord(citation, { kind: 'element', id: block.id }),
    )
    .map(({ citation: { principle, aspect } }) =>
      plainCommands('citations').add({
        id: makeId('ci'),
        about: { kind: 'decision', id: decisionId },
        principle,
        ...(aspect !== undefined && { aspect }),
        stance: 'supports',
        on: day,
      }),
    )
}
