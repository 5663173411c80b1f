import '#renderer/kit/buttons/link.css'
import './servedBy.css'
import { useMemo } from 'react'

import { IconButton } from '#renderer/kit/buttons/IconButton.tsx'
import { FieldLabel } from '#renderer/kit/fields/FieldLabel.tsx'
import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { PickToAdd } from '#renderer/kit/fields/PickToAdd.tsx'
import { CloseIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PropertyRow } from '#renderer/kit/propertyRows/PropertyRow.tsx'
import { PropertyRows } from '#renderer/kit/propertyRows/PropertyRows.tsx'
import { plural } from '#shared/words/translate.ts'

import type { ServedByView } from './servedByOf.ts'
import { TypeLine } from './TypeLine.tsx'
import type { ServedByAccess } from './useServedBy.ts'

interface ServedByProps {
  /** A path. */
  readonly scope: string
  readonly access: ServedByAccess
  readonly nameOfScope: (path: string) => string
  /** Absent while nobody reads the register of people: then people are not named. */
  readonly personName?: (person: string) => string
  /** Among the fields of a form, and headed as they are. */
  readonly isField?: boolean
}

/** Which units serve a scope, and who owns it. */
export function ServedBy({ scope, access, nameOfScope, personName, isField = false }: ServedByProps) {
  const { t } = useStrings()
  // Every unit of the organisation is looked at for it, and a home is drawn several times as it opens.
  const view = useMemo(() => access.of(scope), [access, scope])
  if (!view) return null
  const label = t('org.servedBy')
  const hint = t('org.servedByHint', { scope: nameOfScope(scope) })
  const lines = <Lines {...{ view, scope, access, nameOfScope, personName, isField }} />
  if (isField) {
    return (
      <div className="kit-field" role="group" aria-label={label} data-guide="org.servedBy">
        <FieldLabel>{label}</FieldLabel>
        <FieldText>{hint}</FieldText>
        {lines}
      </div>
    )
  }
  return (
    <div data-guide="org.servedBy" title={hint}>
      <PropertyRows readOnly>
        <PropertyRow label={label} display={lines} />
      </PropertyRows>
    </div>
  )
}

interface LinesProps extends RowsProps {
  readonly view: ServedByView
  readonly isField: boolean
}

function Lines({ view, isField, ...around }: LinesProps) {
  const { t } = useStrings()
  const { scope, access, nameOfScope, personName } = around
  const { rows, through, choices, owner } = view
  // Without a unit the line on the owner says it too.
  const isSaidBelow = owner !== undefined && owner.unit === undefined
  // Whoever may write sees why a unit cannot be picked; whoever only reads has nothing to pick.
  const mayAdd = choices.length === 0 || choices.some(({ id }) => access.mayChange(id))
  return (
    <div className="served-by">
      <TypeLine type={view.type} />
      {rows.map((row) => (
        <Row key={row.id} row={row} {...around} />
      ))}
      {through > 0 && (
        <p>{plural(t, { one: 'org.servedByThroughOne', other: 'org.servedByThroughOther' }, through)}</p>
      )}
      {rows.length === 0 && !isSaidBelow && (
        <p>{isField ? t('org.servedByNone', { scope: nameOfScope(scope) }) : t('org.servedByNobody')}</p>
      )}
      {mayAdd && (
        <PickToAdd
          label={t('org.servedByAdd')}
          field={t('common.pick.findUnit')}
          nothing={t('common.pick.noUnit')}
          options={choices}
          disabled={choices.length === 0}
          onPick={(unitId) => access.add(scope, unitId)}
        />
      )}
      <Owner owner={owner} personName={personName} />
    </div>
  )
}

interface RowsProps extends Pick<ServedByProps, 'access' | 'scope' | 'nameOfScope'> {
  readonly personName: ServedByProps['personName']
}

interface RowProps extends RowsProps {
  readonly row: ServedByView['rows'][number]
}

function Row({ row, scope, access, nameOfScope, personName }: RowProps) {
  const { t } = useStrings()
  const { id, name, type, filedIn, managers } = row
  const beside = [
    personName && (managers.map(personName).join(', ') || t('org.servedByNoManager')),
    filedIn !== scope && t('common.pick.filedIn', { scope: nameOfScope(filedIn) }),
  ]
  return (
    <div className="served-by__row">
      <span>
        {type && `${type} · `}
        <button type="button" className="kit-link" onClick={() => access.open(id)}>
          {name}
        </button>{' '}
        <small>{beside.filter(Boolean).join(' · ')}</small>
      </span>
      {access.mayChange(id) && (
        <IconButton
          size="small"
          label={t('org.servedByRemove', { unit: name, scope: nameOfScope(scope) })}
          onClick={() => access.remove(scope, id)}
        >
          <CloseIcon size={12} />
        </IconButton>
      )}
    </div>
  )
}

interface OwnerProps extends Pick<RowProps, 'personName'> {
  readonly owner: ServedByView['owner'] | undefined
}

function Owner({ owner, personName }: OwnerProps) {
  const { t } = useStrings()
  if (!owner) return null
  const { role, people, unit } = owner
  if (unit === undefined) return <p>{t('org.domainOwnerNoUnit', { role })}</p>
  if (people.length === 0) return <p>{t('org.domainOwnerVacant', { role, unit })}</p>
  if (!personName) return null
  return <p>{t('org.domainOwner', { people: people.map(personName).join(', '), role, unit })}</p>
}
