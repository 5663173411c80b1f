import { useState } from 'react'

import { Dialog } from '#renderer/kit/dialogs/Dialog.tsx'
import { WritingDialog } from '#renderer/kit/dialogs/WritingDialog.tsx'
import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { PickToAdd } from '#renderer/kit/fields/PickToAdd.tsx'
import { SelectField } from '#renderer/kit/fields/SelectField.tsx'
import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { HeldList } from '#renderer/kit/propertyRows/HeldList.tsx'
import type { UnitType } from '#renderer/model/kinds/unitType.ts'
import { scopeTrail } from '#renderer/model/scopes/scopeTrail.ts'
import { scopeChoices } from '#renderer/records/scopeFields/scopeChoices.ts'
import { useScopeNames } from '#renderer/records/scopeFields/useScopeNames.ts'
import { useLanding } from '#renderer/shell/notKept/useLanding.ts'

import { asksServes, filedInChoice, filedInDefault, type NewUnit } from './newUnitOffer.ts'

/** The unit in which a new one is to sit. */
export interface NewUnitParent {
  readonly name: string
  readonly typeName: string
  readonly scope?: string | undefined
}

export interface NewUnitFiled extends NewUnit {
  /** The path of the scope that is to keep it. */
  readonly filedIn: string
}

interface NewUnitFormProps {
  /** Absent at the top. */
  readonly parent?: NewUnitParent | undefined
  /** Those that may sit there. */
  readonly types: readonly UnitType[]
  /** All scopes, as the tree has them, and those that may be changed. */
  readonly scopes: readonly string[]
  readonly writable: readonly string[]
  readonly chartScope: string
  /** Answers why the unit was not made. */
  onCreate(unit: NewUnitFiled): Promise<string | undefined>
  /** Told of a unit that was refused first, and made by another try. */
  onMadeAfterAll(unit: NewUnitFiled): void
  readonly onClose: () => void
}

/** Makes a unit: of which type, for which scopes, and where it is kept. */
export function NewUnitForm(given: NewUnitFormProps) {
  const { parent, types, scopes, writable, chartScope, onCreate, onMadeAfterAll, onClose } = given
  const nameOfScope = useScopeNames()
  const { t } = useStrings()
  const [typeId, setTypeId] = useState(types[0]?.id ?? '')
  const [name, setName] = useState('')
  const [chosen, setChosen] = useState<readonly string[]>([])
  const [asked, setFiledIn] = useState<string>()
  const [refused, setRefused] = useState<string>()
  const { land, working } = useLanding()

  const type = types.find(({ id }) => id === typeId)
  const spans = type?.spans === true
  const isInside = parent !== undefined
  const asks = asksServes(type, isInside)
  const serves = asks ? chosen.slice(0, spans ? undefined : 1) : []
  const usual = filedInDefault({ isInside, parentScope: parent?.scope, serves, spans, chartScope })
  const filedIn =
    asked !== undefined && writable.includes(asked) ? asked : filedInChoice(usual, chartScope, writable)
  const ready = name.trim() !== '' && type !== undefined && filedIn !== undefined

  function create() {
    if (!ready) return
    const unit = { unitTypeId: type.id, name: name.trim(), serves, filedIn }
    async function isMade() {
      const why = await onCreate(unit)
      setRefused(why)
      return why === undefined
    }
    land(isMade, (made) => {
      if (!made) onMadeAfterAll(unit)
      onClose()
    })
  }
  const trail = (path: string) => scopeTrail(path, nameOfScope)
  const filedHint = t(isInside ? 'chart.addFiledInParent' : 'chart.addFiledInTop')
  return (
    <WritingDialog
      steady
      title={parent ? t('chart.addTitleInside', { name: parent.name }) : t('chart.addTitleTop')}
      data-guide="chart.newUnit"
      onClose={onClose}
      onSubmit={create}
      working={working}
      error={refused}
      cancelLabel={t('chart.addCancel')}
      outcome={{ label: t('chart.addCreate'), type: 'submit', disabled: !ready, working }}
    >
      <SelectField
        label={t('chart.addType')}
        hint={parent ? t('chart.addTypesIn', { type: parent.typeName }) : t('chart.addTypesTop')}
        value={typeId}
        options={types.map((each) => ({ value: each.id, label: each.name }))}
        onChange={setTypeId}
      />
      <TextField autoFocus label={t('chart.addName')} value={name} onChange={setName} />
      {asks ? (
        <ServesField serves={serves} spans={spans} scopes={scopes} onChange={setChosen} />
      ) : (
        <FieldText>{t('chart.addServesThrough', { name: parent?.name ?? '' })}</FieldText>
      )}
      <SelectField
        label={t('chart.addFiledIn')}
        hint={filedIn === undefined ? t('chart.addFiledNowhere') : filedHint}
        disabled={filedIn === undefined}
        // The organisation's path is empty, and so is what is not chosen.
        value={`/${filedIn ?? ''}`}
        options={writable.map((path) => ({
          value: `/${path}`,
          label: path === usual ? t('chart.addDefault', { scope: trail(path) }) : trail(path),
        }))}
        onChange={(path) => setFiledIn(path.slice(1))}
      />
    </WritingDialog>
  )
}

interface ServesFieldProps extends Pick<NewUnitFormProps, 'scopes'> {
  readonly serves: readonly string[]
  readonly spans: boolean
  readonly onChange: (serves: readonly string[]) => void
}

function ServesField({ serves, spans, scopes, onChange }: ServesFieldProps) {
  const nameOfScope = useScopeNames()
  const { t } = useStrings()
  const options = scopeChoices({ scopes, leave: serves, nameOfScope })
  return (
    <HeldList
      label={t(spans ? 'chart.addServesMany' : 'chart.addServes')}
      none={t('chart.addServesNone')}
      rows={serves.map((path) => ({
        id: path,
        name: scopeTrail(path, nameOfScope),
        onTakeOff: () => onChange(serves.filter((each) => each !== path)),
      }))}
    >
      {(spans || serves.length === 0) && (
        <PickToAdd
          label={t('chart.addServesAdd')}
          field={t('common.pick.findScope')}
          nothing={t('common.pick.noScope')}
          options={options}
          disabled={options.length === 0}
          onPick={(path) => onChange([...serves, path])}
        />
      )}
    </HeldList>
  )
}

interface NothingMaySitProps extends Pick<NewUnitFormProps, 'onClose' | 'parent'> {
  readonly reason: string
  /** To where types are made. */
  readonly way: { readonly label: string; readonly onOpen: () => void }
}

/** Says why no unit can be made there. */
export function NothingMaySit({ parent, reason, way, onClose }: NothingMaySitProps) {
  const { t } = useStrings()
  return (
    <Dialog
      open
      title={parent ? t('chart.addTitleInside', { name: parent.name }) : t('chart.addTitleTop')}
      data-guide="chart.newUnit"
      onClose={onClose}
      actions={{
        cancel: { label: t('chart.addCancel'), onClick: onClose },
        outcome: {
          label: way.label,
          onClick() {
            onClose()
            way.onOpen()
          },
        },
      }}
    >
      <p>{reason}</p>
    </Dialog>
  )
}
