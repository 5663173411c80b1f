import { OPERATING_RULE_KINDS } from '#shared/vocabulary.ts'

export type OperatingRuleKind = (typeof OPERATING_RULE_KINDS)[number]

/** The role whose holders own something; there is one rule of each kind at most. */
export interface OperatingRule {
  readonly id: OperatingRuleKind
  readonly role: string
}
