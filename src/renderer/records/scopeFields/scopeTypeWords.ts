import type { ScopeKind } from '#renderer/model/kinds/scopeKinds.ts'

/** The text key of each kind of scope. */
export const SCOPE_KIND_LABEL: Readonly<Record<ScopeKind, string>> = {
  organisation: 'org.kindOrganisation',
  domain: 'org.kindDomain',
  programme: 'org.kindProgramme',
  team: 'org.kindTeam',
  landscape: 'org.kindLandscape',
  topic: 'org.kindTopic',
}

/** How many scopes are of a kind, or of none. */
export const SCOPE_KIND_COUNT: Readonly<
  Record<ScopeKind | 'none', { readonly one: string; readonly other: string }>
> = {
  organisation: { one: 'org.countOrganisationOne', other: 'org.countOrganisationOther' },
  domain: { one: 'org.countDomainOne', other: 'org.countDomainOther' },
  programme: { one: 'org.countProgrammeOne', other: 'org.countProgrammeOther' },
  team: { one: 'org.countTeamOne', other: 'org.countTeamOther' },
  landscape: { one: 'org.countLandscapeOne', other: 'org.countLandscapeOther' },
  topic: { one: 'org.countTopicOne', other: 'org.countTopicOther' },
  none: { one: 'org.countNoneOne', other: 'org.countNoneOther' },
}
