import { useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { ConfirmDialog } from '#renderer/kit/dialogs/ConfirmDialog.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PreferenceRow } from '#renderer/kit/settings/PreferenceRow.tsx'
import { SettingsSection } from '#renderer/kit/settings/SettingsPage.tsx'
import { focusLeaves } from '#renderer/kit/surfaces/focusLeaves.ts'
import { parentScope, ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import { typeChoiceOf } from '#renderer/model/scopes/typeChoice.ts'
import { flattenScopes } from '#renderer/model/treeIndex/scopeTree.ts'
import { isTopic } from '#renderer/model/treeIndex/topics.ts'
import { MarkdownField } from '#renderer/records/documents/MarkdownField.tsx'
import { ScopeServedBy } from '#renderer/records/home/ScopeServedBy.tsx'
import { unitTypeChoicesOf } from '#renderer/records/scopeFields/scopeChoices.ts'
import { ScopeField } from '#renderer/records/scopeFields/ScopeField.tsx'
import { TypeField } from '#renderer/records/scopeFields/TypeField.tsx'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { writePlace } from '#shared/places/placeAddress.ts'

import { CommittedText } from './CommittedText.tsx'
import { NotKept } from './NotKept.tsx'
import { useSettings } from './settingsContext.ts'
import { useFieldLanding } from './useFieldLanding.ts'

export function GeneralTab() {
  const { t } = useStrings()
  const { here, model, readOnly } = useSettings()
  const { path } = here
  // Where somebody practises the tree calls the scope theirs, which is no part of its name.
  const name = model?.name ?? here.name
  return (
    <SettingsSection title={t('settings.general')}>
      <div className="settings-fields">
        <div data-field="name">
          <CommittedText
            field="name"
            label={t('group.name')}
            hint={t('settings.nameHelp')}
            held={name}
            readOnly={readOnly}
            required
            undo={t('settings.undoName')}
          />
        </div>
        {path !== ROOT_SCOPE && !readOnly && <FiledUnder />}
        <ScopeType />
        <ScopeServedBy path={path} isField />
        <Description />
      </div>
      <Address />
      {!readOnly && <Removal />}
    </SettingsSection>
  )
}

function FiledUnder() {
  const { t } = useStrings()
  const { organisation } = useParts()
  const { here, name } = useSettings()
  const [parent, moveUnder] = useState<string>()
  const { path } = here
  return (
    <div data-field="filedUnder">
      <ScopeField
        label={t('org.filedUnder')}
        hint={t('settings.filedUnderHelp')}
        tree={organisation.tree}
        excluding={path}
        value={parentScope(path) ?? ROOT_SCOPE}
        onChange={moveUnder}
      />
      <ConfirmDialog
        open={parent !== undefined}
        tone="primary"
        title={t('settings.moveTitle', { name })}
        body={t('settings.moveBody', { name, below: flattenScopes(here).length - 1 })}
        cancelLabel={t('common.cancel')}
        confirmLabel={t('settings.moveConfirm')}
        onCancel={() => moveUnder(undefined)}
        onConfirm={() => {
          moveUnder(undefined)
          if (parent !== undefined) void organisation.applySettings?.(path, { parent })
        }}
      />
    </div>
  )
}

function ScopeType() {
  const { t } = useStrings()
  const { organisation, todayDay, tree } = useParts()
  const { here, readOnly } = useSettings()
  const { path } = here
  const unitTypes = unitTypeChoicesOf(tree.index.operatingModel().unitTypes, todayDay)
  const { value, commit, notLanded } = useFieldLanding({
    field: 'type',
    held: typeChoiceOf(here),
    undo: t('settings.undoType'),
  })
  const willMove =
    value === 'kind:topic' && here.kind !== 'topic' && !isTopic(path, flattenScopes(organisation.tree))
  const help = willMove
    ? t('org.kindTopicMoves')
    : path === ROOT_SCOPE && unitTypes.length > 0
      ? t('org.typeHelpUnserved')
      : undefined
  return (
    <div data-field="type">
      <TypeField
        value={value}
        unitTypes={unitTypes}
        readOnly={readOnly}
        onChange={commit}
        {...(help && { help })}
      />
      <NotKept notLanded={notLanded} />
    </div>
  )
}

function Description() {
  const { t } = useStrings()
  const { here, readOnly } = useSettings()
  const { value, change, commit, notLanded } = useFieldLanding({
    field: 'description',
    held: here.description ?? '',
    said: (text) => text.trim(),
    undo: t('settings.undoDescription'),
  })
  return (
    <div data-field="description" onBlur={(event) => focusLeaves(event) && commit()}>
      <MarkdownField
        placeholder={t('group.descriptionPlaceholder')}
        value={value}
        disabled={readOnly}
        onChange={change}
      />
      <NotKept notLanded={notLanded} />
    </div>
  )
}

function Address() {
  const { t } = useStrings()
  const { share } = useParts()
  const home = { scope: useSettings().here.path, page: 'home' }
  return (
    <PreferenceRow label={t('settings.address')} hint={t('settings.addressHelp', { path: writePlace(home) })}>
      <Button onClick={() => share.shareTo(home)}>{t('share.copy')}</Button>
    </PreferenceRow>
  )
}

function Removal() {
  const { t } = useStrings()
  const { organisation } = useParts()
  const { here } = useSettings()
  const { askDelete } = organisation
  if (!askDelete || here.path === ROOT_SCOPE) return null
  return (
    <PreferenceRow label={t('settings.deleteWhat')}>
      <Button variant="danger" onClick={() => askDelete(here)}>
        {t('settings.delete')}
      </Button>
    </PreferenceRow>
  )
}
