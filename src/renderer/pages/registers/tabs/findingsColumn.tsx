import { Mark } from '#renderer/kit/marks/Mark.tsx'
import { CHECK_CATALOGUE } from '#renderer/model/checks/checkCatalogue.ts'
import { CHECK_WEIGHT_LABEL } from '#renderer/model/checks/checkLabels.ts'
import type { CheckInstance } from '#renderer/model/findings/checkInstances.ts'
import type { RegisterRecord } from '#renderer/model/registers/registerRecords.ts'

import type { RegisterColumn, RegisterFilter } from './registerTab.ts'
import type { RegisterWords } from './registerWords.ts'

const WEIGHTS = ['fix', 'review'] as const

/** Notes do not count: nothing has to be done about them. */
function weightsOf(instances: readonly CheckInstance[]) {
  const count = (weight: string) =>
    instances.filter(({ key }) => CHECK_CATALOGUE[key].weight === weight).length
  return { fix: count('fix'), review: count('review') }
}

export function findingsColumn(
  { t, instancesOf }: RegisterWords,
  guide: string,
): RegisterColumn<RegisterRecord> {
  const weights = ({ id }: RegisterRecord) => weightsOf(instancesOf(id))
  return {
    id: 'findings',
    label: t('register.colFindings'),
    width: 'minmax(4rem, 6rem)',
    guide,
    cell(row) {
      const counts = weights(row)
      return (
        <span className="registers__weights">
          {WEIGHTS.filter((weight) => counts[weight] > 0).map((weight) => (
            <span key={weight}>
              <Mark kind={weight} label={t(CHECK_WEIGHT_LABEL[weight].name)} /> {counts[weight]}
            </span>
          ))}
        </span>
      )
    },
    sortKey(row) {
      const { fix, review } = weights(row)
      return fix * 1000 + review
    },
    groupOf: (row) =>
      t(hasFindings(instancesOf(row.id)) ? 'register.withFindings' : 'register.withoutFindings'),
  }
}

export function findingsFilter({ t, instancesOf }: RegisterWords): RegisterFilter<RegisterRecord> {
  return {
    id: 'findings',
    label: t('register.colFindings'),
    options: [
      { value: 'yes', label: t('register.withFindings') },
      { value: 'no', label: t('register.withoutFindings') },
    ],
    valueOf: ({ id }) => (hasFindings(instancesOf(id)) ? 'yes' : 'no'),
  }
}

function hasFindings(instances: readonly CheckInstance[]): boolean {
  const { fix, review } = weightsOf(instances)
  return fix + review > 0
}
