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
