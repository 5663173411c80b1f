/*
 * Turns records into one flat list of offers, each with the Markdown that refers to it. The list
 * is joined from one helper for each kind or pair of kinds, in the order of the kinds above.
 * Views, elements, decisions and observations come from the open model and are missing without
 * one, while principles, blocks and evaluations are passed in with their scopes. Views and
 * elements become links with escaped names and encoded addresses; the others become ref blocks in
 * the form that parseRef reads.
 */
import type { Translate } from '#shared/words/interpolate.ts'

import { formatObservationNumber } from '../analysis/labels.ts'
import { formatAdrNumber } from '../decisions/decisions.ts'
import { STATUS_LABEL } from '../decisions/decisionStatus.ts'
import { linkWords } from '../documents/attachmentText.ts'
import { addressOf, ELEMENT_LINK_SCHEME, mentionKey } from '../documents/linkElementRefs.ts'
import type { Element } from '../kinds/element.ts'
import { kindLabel } from '../kinds/elementKinds.ts'
import type { Evaluation } from '../kinds/evaluation.ts'
import type { Principle } from '../kinds/principle.ts'
import { decisionList, type Model, observationList } from '../kinds/workingModel.ts'
import { unindex } from '../lists/indexed.ts'
import { formatAspectNumber, formatPrincipleNumber } from '../principles/aspects.ts'
import { isStanding } from '../principles/principleRefusal.ts'
import { principleRef, refBlock, scopeRef } from './parseRef.ts'

/** In the order in which menus offer them. */
export const REFERABLE_KINDS = [
  'view',
  'element',
  'principle',
  'evaluation',
  'decision',
  'observation',
] as const

export type ReferableKind = (typeof REFERABLE_KINDS)[number]

/** Something that a Markdown text can refer to. */
export interface Referable {
  readonly kind: ReferableKind
  /** Tells it apart from the others of its kind. */
  readonly key: string
  readonly label: string
  /**
   * The kind of an element, the scope of a principle or of a block, or the status of a decision;
   * views, observations and evaluations by a scope have none.
   */
  readonly detail?: string
  /** What refers to it. */
  readonly markdown: string
  /** Whether that stands as a paragraph of its own. */
  readonly block: boolean
}

interface KeptPrinciple {
  readonly scope: string
  readonly principle: Principle
}

interface KeptBlock {
  readonly scope: string
  readonly block: Pick<Element, 'id' | 'name'>
}

/**
 * Here the scope is the one that weighed the solutions; the block within the evaluation may belong
 * to another scope.
 */
interface KeptEvaluation {
  readonly scope: string
  readonly evaluation: Pick<Evaluation, 'block'>
}

interface Words {
  /** The name of the scope at a path. */
  readonly nameOfScope: (path: string) => string
  readonly t: Translate
}

interface Sources extends Words {
  /** Absent where no scope is open. */
  readonly model?: Model | undefined
  readonly principles: readonly KeptPrinciple[]
  readonly blocks: readonly KeptBlock[]
  readonly evaluations: readonly KeptEvaluation[]
}

/**
 * What remains of the sources, the scope names and the translation, is handed on as one object,
 * from which each helper takes what it needs.
 */
export function referablesIn({ model, principles, blocks, evaluations, ...words }: Sources): Referable[] {
  return [
    ...(model ? [...viewReferables(model), ...elementReferables(model, words)] : []),
    ...principleReferables(principles, words),
    ...evaluationReferables(blocks, evaluations, words),
    ...(model ? numberedReferables(model, words) : []),
  ]
}

/**
 * The name is only the text of the link, and the id decides where it leads. Both have to be
 * escaped, or a name such as “x](…)” could end the link early.
 */
function viewReferables({ diagrams, order }: Model): Referable[] {
  return unindex(diagrams, order.diagrams).map(({ id, name }) => ({
    kind: 'view',
    key: id,
    label: name,
    markdown: `![${linkWords(name)}](view:${addressOf(id)})`,
    block: true,
  }))
}

function elementReferables({ elements, order }: Model, { t }: Pick<Words, 't'>): Referable[] {
  // Mention keys met so far, in the order of the model. If “CRM” comes before “crm ”, the first is
  // written [[CRM]], and the second, with the same key, as a link to its id.
  const named = new Set<string>()
  return unindex(elements, order.elements).map(({ id, name, kind }) => {
    const key = mentionKey(name)
    // A name in double brackets means the first element that bears it, and ends at the first bracket or line.
    const isPlain = key !== '' && !named.has(key) && !/[[\]\n\r]/.test(name)
    // Added even if this name could not stand in double brackets: a later element with the same
    // key is still not the first to bear it.
    named.add(key)
    return {
      kind: 'element',
      key: id,
      label: name,
      detail: kindLabel(kind, t),
      markdown: isPlain ? `[[${name}]]` : `[${linkWords(name)}](${ELEMENT_LINK_SCHEME}${addressOf(id)})`,
      block: false,
    }
  })
}

function principleReferables(
  principles: readonly KeptPrinciple[],
  { nameOfScope }: Pick<Words, 'nameOfScope'>,
): Referable[] {
  // Each principle that stands is followed directly by its aspects.
  return principles
    .filter(({ principle }) => isStanding(principle))
    .flatMap(({ scope, principle: { id, number, title, aspects } }) => {
      // Scope path and id joined by “#”, so “#open” in the root scope. It serves as the key as
      // well as the reference, and an aspect adds its number to the key: “#open#2”.
      const principle = principleRef({ scope, id })
      const kept = { kind: 'principle', detail: nameOfScope(scope), block: true } as const
      return [
        {
          ...kept,
          key: principle,
          label: `${formatPrincipleNumber(number)} ${title}`,
          markdown: refBlock({ principle }),
        },
        ...aspects.map((aspect) => ({
          ...kept,
          key: `${principle}#${aspect.number}`,
          label: `${formatAspectNumber(number, aspect.number)} ${aspect.text}`,
          markdown: refBlock({ principle, aspect: String(aspect.number) }),
        })),
      ]
    })
}

/** What each block requires, then how scopes weighed its solutions. */
function evaluationReferables(
  blocks: readonly KeptBlock[],
  evaluations: readonly KeptEvaluation[],
  { nameOfScope, t }: Words,
): Referable[] {
  // Looked up by id alone, without the scope, so this relies on ids that differ between all the
  // blocks given.
  const names = new Map(blocks.map(({ block: { id, name } }) => [id, name]))
  const kept = { kind: 'evaluation', block: true } as const
  // The two sorts of block differ by one field: without a scope it refers to the requirements,
  // with one to the evaluation by that scope. scopeRef writes the root as “-”, since parseRef
  // drops a field whose value is empty.
  return [
    ...blocks.map(({ scope, block: { id, name } }) => ({
      ...kept,
      key: id,
      label: name,
      detail: t('refs.requirementsIn', { scope: nameOfScope(scope) }),
      markdown: refBlock({ evaluation: id }),
    })),
    ...evaluations.flatMap(({ scope, evaluation: { block } }) => {
      const name = names.get(block.id)
      // A block that was not passed in has no name to show, so its evaluation is not offered.
      if (name === undefined) return []
      return {
        ...kept,
        key: `${block.id}@${scope}`,
        label: t('refs.evaluationIn', { block: name, scope: nameOfScope(scope) }),
        markdown: refBlock({ evaluation: block.id, scope: scopeRef(scope) }),
      }
    }),
  ]
}

/**
 * Key and reference use the id and not the number: two decisions that are both ADR-0007 stay two
 * entries with different blocks.
 */
function numberedReferables(model: Model, { t }: Pick<Words, 't'>): Referable[] {
  return [
    ...decisionList(model).map(({ id, number, title, status }) => ({
      kind: 'decision' as const,
      key: id,
      label: `${formatAdrNumber(number)} ${title}`,
      detail: t(STATUS_LABEL[status]),
      markdown: refBlock({ decision: id }),
      block: true,
    })),
    ...observationList(model).map(({ id, number, title }) => ({
      kind: 'observation' as const,
      key: id,
      label: `${formatObservationNumber(number)} ${title}`,
      markdown: refBlock({ observation: id }),
      block: true,
    })),
  ]
}
