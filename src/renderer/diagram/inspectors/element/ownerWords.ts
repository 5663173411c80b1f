import { applicationOwner } from '#renderer/model/elements/applicationOwner.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import { isBlankRef } from '#renderer/model/kinds/personReference.ts'
import { unitNames } from '#renderer/model/organisation/unitNames.ts'
import type { PersonNames } from '#renderer/model/people/personNames.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import type { AnsweredBy, Party } from './inspectorArguments.ts'

/** Who may own an application, and how they are called. */
export interface OwnersKnown {
  readonly elements: readonly Element[]
  /** The actors that the scopes above keep. */
  readonly parties?: readonly Party[] | undefined
  readonly answeredBy?: AnsweredBy | undefined
  readonly names: PersonNames
}

/** The owner that is written down for an application; empty where there is none. */
export function applicationOwnerWords(
  application: Element,
  { elements, parties = [], answeredBy, names }: OwnersKnown,
): string {
  const owner = applicationOwner(application)
  if (owner.kind === 'named') return names.text(owner.name)
  if (owner.kind === 'unit') {
    const isIt = ({ id }: Party) => id === owner.unitId
    return unitNames(elements).get(owner.unitId) ?? parties.find(isIt)?.name ?? owner.unitId
  }
  const theirs = answeredBy?.owner
  return theirs === undefined || isBlankRef(theirs) ? '' : names.text(theirs)
}

/** The owner in words: the one written down, or the one that the operating rules find. */
export function ownerText(
  { owner }: Pick<Element, 'owner'>,
  names: PersonNames,
  t: Translate,
  answeredBy?: AnsweredBy,
): string | undefined {
  const written = isBlankRef(owner) ? answeredBy?.owner : owner
  if (written !== undefined && !isBlankRef(written)) return names.text(written)
  const found = answeredBy?.workedOut
  if (!found) return undefined
  const who = found.people.map((person) => names.text(person)).join(', ')
  return t('record.ownerWorkedOut', { who, role: found.role, unit: found.unit })
}
