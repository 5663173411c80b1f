import { WritingDialog } from '#renderer/kit/dialogs/WritingDialog.tsx'
import type { GroupedPickerOption } from '#renderer/kit/fields/pickerList.tsx'
import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { isReservedScopeName } from '#renderer/model/kinds/scopePaths.ts'
import type { UnitType } from '#renderer/model/kinds/unitType.ts'
import { slug } from '#renderer/model/lists/ids.ts'
import type { ScopeSummary } from '#renderer/model/scopes/scopeSummary.ts'
import type { TypeChoice } from '#renderer/model/scopes/typeChoice.ts'
import { scopeAt } from '#renderer/model/treeIndex/scopeTree.ts'
import { ScopeField } from '#renderer/records/scopeFields/ScopeField.tsx'
import { ServedByField } from '#renderer/records/scopeFields/ServedByField.tsx'
import { TypeField } from '#renderer/records/scopeFields/TypeField.tsx'

export interface NewScope {
  readonly parent: string
  readonly name: string
  readonly type: TypeChoice
  readonly withBoard: boolean
  /** The unit that is to serve it. */
  readonly servedBy?: string | undefined
}

interface NewScopeDialogProps {
  readonly scope: NewScope
  readonly tree: ScopeSummary
  readonly unitTypes: readonly Pick<UnitType, 'id' | 'name'>[]
  /** The units that could serve it; none where the organisation has none. */
  readonly units: readonly GroupedPickerOption[]
  readonly onChange: (scope: NewScope) => void
  readonly onCancel: () => void
  readonly onCreate: () => void
}

export function NewScopeDialog({
  scope,
  tree,
  unitTypes,
  units,
  onChange,
  onCancel,
  onCreate,
}: NewScopeDialogProps) {
  const { t } = useStrings()
  const { parent, name, type, withBoard } = scope
  const typed = name.trim()
  const isReserved = typed !== '' && isReservedScopeName(slug(typed))
  const isReady = typed !== '' && !isReserved
  const above = scopeAt(tree, parent)
  return (
    <WritingDialog
      size="m"
      title={t('picker.newScopeTitle')}
      onClose={onCancel}
      onSubmit={() => isReady && onCreate()}
      outcome={{
        label: t('picker.create'),
        type: 'submit',
        reason: isReady ? undefined : t('picker.nameFirst'),
      }}
    >
      <TextField
        label={t('picker.scopeName')}
        value={name}
        autoFocus
        error={isReserved && t('picker.reservedName')}
        onChange={(next) => onChange({ ...scope, name: next })}
      />
      <TypeField
        value={type}
        unitTypes={unitTypes}
        help={t('org.newScopeTypeHelp')}
        onChange={(next) => onChange({ ...scope, type: next })}
      />
      <ScopeField
        tree={tree}
        value={parent}
        label={t('picker.under')}
        hint={above && above.diagrams > 0 ? t('org.treeEmptyLandscape') : undefined}
        onChange={(next) => onChange({ ...scope, parent: next })}
      />
      {units.length > 0 && (
        <ServedByField
          options={units}
          value={scope.servedBy}
          onChange={(servedBy) => onChange({ ...scope, servedBy })}
        />
      )}
      <label className="home-check">
        <input
          type="checkbox"
          checked={withBoard}
          onChange={({ target }) => onChange({ ...scope, withBoard: target.checked })}
        />
        {t('picker.withBoard')}
      </label>
    </WritingDialog>
  )
}
