import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import { plural } from '#shared/words/translate.ts'

import type { OperatingKind } from '../operatingModel.ts'
import { countsLine } from '../readerParts/countsLine.ts'
import { useChoosing } from './choosing.ts'
import { ComingRole } from './ComingRole.tsx'
import { ComingType } from './ComingType.tsx'

/** What the ticked entries bring with them, and how each comes in. */
export function ComingInPane() {
  const { t } = useStrings()
  const { rows, made } = useChoosing().coming
  const count = (kind: OperatingKind) => made.filter((each) => each.kind === kind).length
  const duties = count('responsibility')
  const types = rows.flatMap((row) => (row.kind === 'unitType' && row.fate !== 'inModel' ? [row] : []))
  const roles = rows.flatMap((row) => (row.kind === 'role' && row.fate !== 'inModel' ? [row] : []))
  const standing = rows.flatMap((row) => {
    if (row.fate !== 'inModel') return []
    return [row.matched ? t('operating.nameMatched', { name: row.name }) : row.name]
  })
  return (
    <div className="operating-coming">
      <h2>{t('operating.comingIn')}</h2>
      {rows.length === 0 && <p>{t('operating.comingInNothing')}</p>}
      {made.length > 0 && (
        <p>
          {t('operating.comingInMakes', { counts: countsLine(t, count('unitType'), count('role'), duties) })}{' '}
          {t('operating.comingInOneStep')}
        </p>
      )}
      {types.length > 0 && (
        <PanelSection title={t('operating.comingInTypes')}>
          {types.map((row) => (
            <ComingType key={row.entry} row={row} />
          ))}
        </PanelSection>
      )}
      {roles.length > 0 && (
        <PanelSection title={t('operating.comingInRoles')}>
          {roles.map((row) => (
            <ComingRole key={row.entry} row={row} />
          ))}
        </PanelSection>
      )}
      {duties > 0 && (
        <p>
          {plural(t, { one: 'operating.comingInDutiesOne', other: 'operating.comingInDutiesOther' }, duties)}
        </p>
      )}
      {standing.length > 0 && <p>{t('operating.comingInStanding', { names: standing.join(', ') })}</p>}
    </div>
  )
}
