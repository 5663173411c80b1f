import { NameLink } from '#renderer/kit/buttons/NameLink.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { HeldList } from '#renderer/kit/propertyRows/HeldList.tsx'
import { PAGE_OF_KIND } from '#renderer/model/search/shownAt.ts'
import type { PointsAtPerson } from '#renderer/model/treeIndex/pointsAtPerson.ts'
import { useScopeNames } from '#renderer/records/scopeFields/useScopeNames.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import type { Translate } from '#shared/words/interpolate.ts'

type PointedAt = PointsAtPerson['pointers'][number]

interface NamedOnProps {
  readonly pointsAt: PointsAtPerson
  /** What the person signed no longer tells their name. */
  readonly isApart: boolean
}

/** The records that name a person, and what they own because of a role. */
export function NamedOn({ pointsAt: { pointers, byRule }, isApart }: NamedOnProps) {
  const { t } = useStrings()
  const { moves } = useParts()
  const isNothing = pointers.length + byRule.length === 0
  const nameOfScope = useScopeNames()
  return (
    <HeldList
      label={t('people.pointsAt')}
      rows={[]}
      none={isNothing ? t('people.pointsAtNothing') : undefined}
    >
      <ul>
        {byRule.map(({ kind, scope, id, name, day }) => (
          <li key={`${kind} ${id}`}>
            <NameLink
              name={t(kind === 'domain' ? 'people.pointedDomainByRule' : 'people.pointedByRule', {
                name,
                day,
              })}
              onPress={() =>
                moves.go(kind === 'domain' ? { scope, page: 'home' } : { scope, page: 'element', id })
              }
            />
            <small> · {t('people.pointedRuleNote')}</small>
          </li>
        ))}
        {pointers.map((pointer) => {
          const { scope, kind, id, field } = pointer
          const keepsName = pointer.signedAs !== undefined && !isApart
          return (
            <li key={[scope, kind, id, field].join(' ')}>
              <NameLink
                name={pointedText(pointer, isApart, t)}
                onPress={() => moves.go({ scope, page: 'element', ...pageOf(kind), id })}
              />
              <small>
                {' · '}
                {keepsName
                  ? t('people.pointedSignedNote')
                  : t('people.pointedWhere', { scope: nameOfScope(scope) })}
              </small>
            </li>
          )
        })}
      </ul>
      {!isNothing && <p>{t(isApart ? 'people.pointsAtApartNote' : 'people.pointsAtNote')}</p>}
    </HeldList>
  )
}

const pageOf = (kind: PointedAt['kind']) => (kind === 'element' ? {} : PAGE_OF_KIND[kind])

const POINTED = {
  owner: 'people.pointedOwnerOf',
  seenBy: 'people.pointedSeenBy',
  recordedBy: 'people.pointedRecordedBy',
  runBy: 'people.pointedRunBy',
  proposed: 'people.pointedProposed',
  signer: 'people.pointedSigner',
} as const satisfies Readonly<Record<PointedAt['field'], string>>

function pointedText(
  { label = '', title, kind, field, signedAs }: PointedAt,
  isApart: boolean,
  t: Translate,
): string {
  const record = { name: [label, title].filter(Boolean).join(' ') }
  if (signedAs !== undefined && isApart) {
    return t(field === 'proposed' ? 'people.pointedProposedApart' : 'people.pointedSignedApart', record)
  }
  if (signedAs !== undefined) {
    return t(field === 'proposed' ? 'people.pointedProposedAs' : 'people.pointedSigned', {
      ...record,
      as: signedAs,
    })
  }
  return t(kind === 'plan' ? 'people.pointedPlanOwner' : POINTED[field], record)
}
