import { useMemo, useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { NameLink } from '#renderer/kit/buttons/NameLink.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { HeldList } from '#renderer/kit/propertyRows/HeldList.tsx'
import { pickedPerson } from '#renderer/model/kinds/personReference.ts'
import type { ReportingEntry } from '#renderer/model/treeIndex/personInOrganisation.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'

import { usePeoplePage } from '../peoplePage.ts'
import { PlaceInUnit } from './HeldItem.tsx'

/** More are shown when a person asks for them. */
const NEAREST = 3

const VIA = {
  nesting: 'people.viaNesting',
  line: 'people.viaLine',
  override: 'people.viaOverride',
} as const satisfies Readonly<Record<ReportingEntry['via'], string>>

interface ReportingProps {
  readonly id: string
  /** Whether the person holds a role on the day at all. */
  readonly holdsAny: boolean
}

/** To whom a person reports, and who reports to them. */
export function Reporting({ id, holdsAny }: ReportingProps) {
  const { t } = useStrings()
  const { reportingOf } = useParts().people
  const { day } = usePeoplePage()
  const lines = useMemo(() => reportingOf?.(id, day), [reportingOf, id, day])
  if (!lines) return null
  return (
    <>
      <Nearest
        label={t('people.reportsTo')}
        lines={lines.reportsTo}
        none={t(holdsAny ? 'people.reportsToNobody' : 'people.reportsToNothing')}
      />
      <Nearest label={t('people.manages')} lines={lines.manages} none={t('people.managesNobody')} />
    </>
  )
}

interface NearestProps {
  readonly label: string
  readonly lines: readonly ReportingEntry[]
  readonly none: string
}

function Nearest({ label, lines, none }: NearestProps) {
  const { t } = useStrings()
  const [all, setAll] = useState(false)
  const shown = all ? lines : lines.slice(0, NEAREST)
  return (
    <HeldList label={label} rows={[]} none={lines.length === 0 ? none : undefined}>
      <ul>
        {shown.map((line) => (
          <ReportingLine
            key={JSON.stringify([line.person, line.role, line.unitId, line.functional])}
            line={line}
          />
        ))}
      </ul>
      {shown.length < lines.length && (
        <Button size="small" variant="quiet" onClick={() => setAll(true)}>
          {t('people.andMore', { count: lines.length - shown.length })}
        </Button>
      )}
    </HeldList>
  )
}

function ReportingLine({ line }: { readonly line: ReportingEntry }) {
  const { t } = useStrings()
  const names = usePersonNames()
  const { open } = usePeoplePage()
  const how = [...(line.functional ? [t('people.viaFunctional')] : []), t(VIA[line.via])]
  return (
    <li>
      <NameLink name={names.text(pickedPerson(line.person))} onPress={() => open(line.person)} />,{' '}
      <PlaceInUnit {...line} />
      <small> · {how.join(', ')}</small>
    </li>
  )
}
