export const OPERATING_RULE_KINDS = ['applicationOwner', 'domainOwner'] as const

export type OperatingRuleKind = (typeof OPERATING_RULE_KINDS)[number]

/** The role whose holders own something; there is one rule of each kind at most. */
export interface OperatingRule {
  readonly id: OperatingRuleKind
  readonly role: string
}
