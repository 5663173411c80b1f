interface TallyWords {
  /** Stands over the column of counts. */
  readonly head: string
  /** Names the tab with the scopes that hold any. */
  readonly withLabel: string
  readonly one: string
  readonly other: string
}

/** The pages on which the tree counts what the page lists, by the name of the page. */
export const TALLY_WORDS = {
  blocks: {
    head: 'frame.buildingBlocks',
    withLabel: 'frame.withBlocks',
    one: 'frame.tallyBlockOne',
    other: 'frame.tallyBlockOther',
  },
  decisions: {
    head: 'common.decisions',
    withLabel: 'frame.withDecisions',
    one: 'org.heldDecisionOne',
    other: 'org.heldDecisionOther',
  },
  documentation: {
    head: 'frame.tallyElements',
    withLabel: 'frame.withElements',
    one: 'frame.tallyElementOne',
    other: 'frame.tallyElementOther',
  },
  observations: {
    head: 'common.observations',
    withLabel: 'frame.withObservations',
    one: 'org.heldObservationOne',
    other: 'org.heldObservationOther',
  },
  principles: {
    head: 'frame.principles',
    withLabel: 'frame.withPrinciples',
    one: 'org.heldPrincipleOne',
    other: 'org.heldPrincipleOther',
  },
  roadmap: {
    head: 'frame.tallyPlans',
    withLabel: 'frame.withPlans',
    one: 'org.heldPlanOne',
    other: 'org.heldPlanOther',
  },
} as const satisfies Readonly<Record<string, TallyWords>>

export type TallyKind = keyof typeof TALLY_WORDS

export function tallyKindOf(page: string | undefined): TallyKind | undefined {
  return page !== undefined && Object.hasOwn(TALLY_WORDS, page) ? (page as TallyKind) : undefined
}
