import { formatDay } from '#renderer/model/days/dayWords.ts'
import type { CheckInstance } from '#renderer/model/findings/checkInstances.ts'
import { LIFECYCLE_LABEL } from '#renderer/model/kinds/lifecycle.ts'
import type { PersonReference } from '#renderer/model/kinds/personReference.ts'
import { PLATFORM_ARCHETYPE_LABEL } from '#renderer/model/kinds/relation.ts'
import type { Named, RegisterRecord } from '#renderer/model/registers/registerRecords.ts'
import type { RegisterRow } from '#renderer/model/registers/registerRows.ts'
import type { TechnologyRow } from '#renderer/model/registers/technologyRows.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import type { Language } from '#shared/words/languages.ts'
import { plural } from '#shared/words/translate.ts'

interface WordsGiven {
  readonly t: Translate
  readonly language: Language
  nameOfScope(path: string): string
  personName(reference: PersonReference): string
  /** What is found about a record and nobody accepted. */
  instancesOf(id: string): readonly CheckInstance[]
}

export type RegisterWords = ReturnType<typeof registerWords>

/** What the registers say of a row; a cell, a fact, a find and a group say it alike. */
export function registerWords({ t, language, nameOfScope, personName, instancesOf }: WordsGiven) {
  const nobody = t('register.nobody')
  const named = (records: readonly Named[], otherwise: string) =>
    records.map(({ name }) => name).join(', ') || t(otherwise)
  const outsideOwner = ({ party }: RegisterRecord) =>
    party === undefined ? t('register.outsideUnattributed') : t('register.ownerOutside', { name: party })
  const isOffered = ({ id }: RegisterRecord) =>
    instancesOf(id).some(({ key }) => key === 'check.offeredNotShared')

  return {
    t,
    nobody,
    nameOfScope,
    instancesOf,
    keptIn: ({ master }: RegisterRecord) => (master === undefined ? nobody : nameOfScope(master)),
    drawnIn: ({ drawnIn }: RegisterRecord) =>
      drawnIn.map(nameOfScope).join(', ') || t('register.drawnNowhere'),
    owner(row: RegisterRow): string {
      const { outside, owner, ownerUnit } = row
      if (outside) return outsideOwner(row)
      switch (owner.kind) {
        case 'unit':
          return ownerUnit ?? owner.unitId
        case 'named':
          return t('register.ownerNamed', { name: personName(owner.name) })
        case 'none':
          return nobody
      }
    },
    phase: ({ lifecycle = 'live' }: RegisterRow) => t(LIFECYCLE_LABEL[lifecycle]),
    lifecycle({ lifecycle = 'live', lifecycleDates = {} }: RegisterRow): string {
      const day =
        lifecycle === 'retiring' || lifecycle === 'retired' ? lastDay(lifecycleDates, lifecycle) : undefined
      const phase = t(LIFECYCLE_LABEL[lifecycle])
      return day === undefined ? phase : `${phase} ${formatDay(day, language)}`
    },
    archetype: ({ platformArchetype = 'service' }: TechnologyRow) =>
      t(PLATFORM_ARCHETYPE_LABEL[platformArchetype]),
    isOffered,
    shared(row: TechnologyRow): string {
      if (row.shared) return t('techRegister.shared')
      return t(isOffered(row) ? 'register.notMarkedShared' : 'techRegister.ownTeam')
    },
    partOf(row: TechnologyRow): string {
      if (row.partOf) return row.partOf.name
      return row.outside ? outsideOwner(row) : t('register.nothingAbove')
    },
    delivers: ({ realises }: TechnologyRow) => named(realises, 'techRegister.realisesNothing'),
    deliveredBy: ({ realisedBy }: TechnologyRow) => named(realisedBy, 'register.nothing'),
    maintainedBy: ({ maintainers }: TechnologyRow) => named(maintainers, 'techRegister.nobodyMaintains'),
    usedBy: ({ consumers: { applications, scopes } }: TechnologyRow) =>
      t('register.usedBy', {
        applications: plural(
          t,
          { one: 'register.applicationsOne', other: 'register.applicationsOther' },
          applications,
        ),
        scopes: plural(t, { one: 'register.scopesOne', other: 'register.scopesOther' }, scopes),
      }),
  }
}

/** The day on which it goes, or else that on which its going began. */
export function lastDay(
  { retired, retiring }: NonNullable<RegisterRow['lifecycleDates']>,
  phase: RegisterRow['lifecycle'] = 'retiring',
): string | undefined {
  return retired ?? (phase === 'retiring' ? retiring : undefined)
}
