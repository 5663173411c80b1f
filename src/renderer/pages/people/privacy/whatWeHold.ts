import { onOneLine } from '#renderer/model/documents/onOneLine.ts'
import type { LineKind } from '#renderer/model/kinds/reportingLine.ts'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import type { RegisterEntry } from '#renderer/model/people/registerEntry.ts'
import type { Mention } from '#renderer/model/treeIndex/mentionsIn.ts'
import type { HeldAssignment } from '#renderer/model/treeIndex/personInOrganisation.ts'
import type { PointsAtPerson } from '#renderer/model/treeIndex/pointsAtPerson.ts'
import type { Translate } from '#shared/words/interpolate.ts'

/** All that is held about one person, for whoever asks what that is. */
export interface WhatIsHeld {
  readonly register: { readonly [Field in keyof Omit<RegisterEntry, 'mergedInto'>]-?: string | null }
  readonly mergedFrom: readonly string[]
  readonly thisIsMe: boolean
  readonly assignments: readonly string[]
  readonly namedIn: readonly string[]
  readonly signed: readonly string[]
  readonly derived: readonly string[]
  readonly mentions: readonly Mention[]
  readonly comments: readonly string[]
  readonly reportingLines: readonly string[]
}

interface Found {
  readonly people: readonly RegisterEntry[]
  readonly isMe: boolean
  readonly assignments?: readonly HeldAssignment[] | undefined
  readonly pointsAt?: PointsAtPerson | undefined
  readonly mentions?: readonly Mention[] | undefined
}

export function whatWeHold(person: RegisterEntry, found: Found, t: Translate): WhatIsHeld {
  const { id, name = null, email = null, pseudonym, kind, state, leftOn = null, forgottenOn = null } = person
  const { pointers = [], byRule = [], comments = [], lines = [] } = found.pointsAt ?? {}
  const isApart = state === 'forgotten'
  const keepsName = ({ signedAs }: Pointed) => signedAs !== undefined
  return {
    register: { id, name, email, pseudonym, kind, state, leftOn, forgottenOn },
    mergedFrom: found.people.filter(({ mergedInto }) => mergedInto === id).map((entry) => entry.id),
    thisIsMe: found.isMe,
    assignments: (found.assignments ?? []).map((held) => heldLine(held, t)),
    namedIn: pointers
      .filter((pointer) => !keepsName(pointer))
      .map((pointer) => pointerLine(pointer, isApart, t)),
    signed: pointers.filter(keepsName).map((pointer) => pointerLine(pointer, isApart, t)),
    derived: byRule.map((owned) => ruleLine(owned, t)),
    mentions: found.mentions ?? [],
    comments: comments.map((comment) => commentLine(comment, t)),
    reportingLines: lines.map((line) => t(REPORTS[line.kind], { who: roleLine(line, t) })),
  }
}

type Pointed = PointsAtPerson['pointers'][number]

const where = (scope: string, t: Translate) => (scope === ROOT_SCOPE ? t('common.organisation') : scope)

const roleLine = ({ role, unit, scope }: Pick<HeldAssignment, 'role' | 'scope' | 'unit'>, t: Translate) =>
  `${t('people.roleIn', { role, unit })} (${where(scope, t)})`

const REPORTS = {
  solid: 'people.holdReportsSolid',
  dotted: 'people.holdReportsDotted',
} as const satisfies Readonly<Record<LineKind, string>>

function heldLine(held: HeldAssignment, t: Translate): string {
  const { share = 1, acting, from = '…', until = '…' } = held
  const part = share < 1 ? `, ${Math.round(share * 100)}%` : ''
  return `${roleLine(held, t)}${part}${acting ? `, ${t('people.heldActing')}` : ''}, ${from} – ${until}`
}

const FIELD_WORDS = {
  owner: 'people.holdFieldOwner',
  seenBy: 'people.holdFieldSeenBy',
  recordedBy: 'people.holdFieldRecordedBy',
  runBy: 'people.holdFieldRunBy',
  proposed: 'people.holdFieldProposed',
  signer: 'people.holdFieldSigner',
} as const satisfies Readonly<Record<Pointed['field'], string>>

function pointerLine(pointer: Pointed, isApart: boolean, t: Translate): string {
  const { label, title, scope, field, signedAs } = pointer
  const named = `${label === undefined ? '' : `${label} `}${title} (${where(scope, t)})`
  if (signedAs === undefined) return `${named}: ${t(FIELD_WORDS[field])}`
  const how = t(field === 'proposed' ? 'people.holdFieldProposed' : 'people.holdFieldSigned')
  return `${named}, ${isApart ? how : t('people.holdNamedAs', { how, name: signedAs })}`
}

function ruleLine({ kind, name, scope, day }: PointsAtPerson['byRule'][number], t: Translate): string {
  const at = where(scope, t)
  if (kind === 'domain') return t('people.holdDomainByRule', { name: name || at, day })
  return t('people.holdByRule', { name: `${name} (${at})`, day })
}

function commentLine({ name, scope, at, body }: PointsAtPerson['comments'][number], t: Translate): string {
  return `${name} (${where(scope, t)}), ${at.slice(0, 10)}: ${onOneLine(body) || t('people.holdRemoved')}`
}
