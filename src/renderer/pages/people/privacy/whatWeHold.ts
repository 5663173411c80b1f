import { onOneLine } from '#renderer/model/documents/onOneLine.ts'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import type { RegisterEntry } from '#renderer/model/people/registerEntry.ts'
import type { Mention } from '#renderer/model/treeIndex/mentionsIn.ts'
import type { HeldAssignment } from '#renderer/model/treeIndex/personInOrganisation.ts'
import type { PointsAtPerson } from '#renderer/model/treeIndex/pointsAtPerson.ts'

/** All that is held about one person, for whoever asks what that is. Its lines are English in every language. */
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

export function whatWeHold(person: RegisterEntry, found: Found): WhatIsHeld {
  const { id, name = null, email = null, pseudonym, kind, state, leftOn = null, forgottenOn = null } = person
  const { pointers = [], byRule = [], comments = [], lines = [] } = found.pointsAt ?? {}
  const isApart = state === 'forgotten'
  const keepsName = ({ signedAs }: Pointed) => signedAs !== undefined
  return {
    register: { id, name, email, pseudonym, kind, state, leftOn, forgottenOn },
    mergedFrom: found.people.filter(({ mergedInto }) => mergedInto === id).map((entry) => entry.id),
    thisIsMe: found.isMe,
    assignments: (found.assignments ?? []).map(heldLine),
    namedIn: pointers
      .filter((pointer) => !keepsName(pointer))
      .map((pointer) => pointerLine(pointer, isApart)),
    signed: pointers.filter(keepsName).map((pointer) => pointerLine(pointer, isApart)),
    derived: byRule.map(ruleLine),
    mentions: found.mentions ?? [],
    comments: comments.map(commentLine),
    reportingLines: lines.map(
      ({ role, unit, scope, kind: line }) =>
        `${role} in ${unit} (${where(scope)}) reports to this person, ${line}`,
    ),
  }
}

type Pointed = PointsAtPerson['pointers'][number]

const where = (scope: string) => (scope === ROOT_SCOPE ? 'the organisation' : scope)

function heldLine({ role, unit, scope, share = 1, acting, from = '…', until = '…' }: HeldAssignment): string {
  const part = share < 1 ? `, ${Math.round(share * 100)}%` : ''
  return `${role} in ${unit} (${where(scope)})${part}${acting ? ', acting' : ''}, ${from} – ${until}`
}

const FIELD_WORDS: Readonly<Record<Pointed['field'], string>> = {
  owner: 'owner',
  seenBy: 'seen by',
  recordedBy: 'recorded by',
  runBy: 'run by',
  proposed: 'proposed',
  signer: 'signer',
}

function pointerLine({ label, title, scope, field, signedAs }: Pointed, isApart: boolean): string {
  const named = `${label === undefined ? '' : `${label} `}${title} (${where(scope)})`
  if (signedAs === undefined) return `${named}: ${FIELD_WORDS[field]}`
  const how = field === 'proposed' ? 'proposed' : 'signed'
  return `${named}, ${how}${isApart ? '' : ` as ${signedAs}`}`
}

function ruleLine({ kind, name, scope, day }: PointsAtPerson['byRule'][number]): string {
  const what = kind === 'domain' ? `the domain ${name || where(scope)}` : `${name} (${where(scope)})`
  return `Owner of ${what} on ${day}, worked out from the role`
}

function commentLine({ name, scope, at, body }: PointsAtPerson['comments'][number]): string {
  return `${name} (${where(scope)}), ${at.slice(0, 10)}: ${onOneLine(body) || 'removed'}`
}
