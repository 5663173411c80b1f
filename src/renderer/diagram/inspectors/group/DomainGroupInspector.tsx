import '../inspectors.css'
import { useState } from 'react'

import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { PANEL_HELP } from '#renderer/kit/guide/helpTopics.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Panel } from '#renderer/kit/panels/Panel.tsx'
import { PropertyRow } from '#renderer/kit/propertyRows/PropertyRow.tsx'
import { PropertyRows } from '#renderer/kit/propertyRows/PropertyRows.tsx'
import { MoreMenu } from '#renderer/kit/surfaces/MoreMenu.tsx'
import type { TidyOptions } from '#renderer/model/boards/tidyOptions.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { Element } from '#renderer/model/kinds/element.ts'

import type { EditorActions } from '../../editor/editorActions.ts'
import { TidySettingsPanel } from '../../landscape/TidySettingsPanel.tsx'

interface DomainGroupInspectorProps {
  /** The id of the group. */
  readonly name: string
  readonly diagram: StoredDiagram
  readonly readOnly: boolean
  readonly actions: Pick<EditorActions, 'removeDomainGroup' | 'renameDomainGroup'>
  readonly elements?: readonly Element[] | undefined
  readonly onTidy?: ((groupId: string) => void) | undefined
  readonly tidyOptions: TidyOptions
  readonly onTidyOptionsChange?: ((options: TidyOptions) => void) | undefined
}

/** The panel of the one domain group that is selected on a landscape. */
export function DomainGroupInspector({
  name: id,
  diagram,
  readOnly,
  actions,
  elements = [],
  onTidy,
  tidyOptions,
  onTidyOptionsChange,
}: DomainGroupInspectorProps) {
  const { t } = useStrings()
  const [asked, setTab] = useState('properties')
  const groups = diagram.groups ?? []
  const name = groups.find((group) => group.id === id)?.name ?? id
  const members = diagram.members.filter(({ group }) => group === id)
  const names = members.map((member) => elements.find((each) => each.id === member.id)?.name ?? member.id)
  const [first] = members
  const zone = first && (first.zone ?? 'landscape')
  const tidies = !readOnly && onTidy !== undefined

  const rename = (said: string) => {
    const isTaken = groups.some((group) => group.id !== id && group.name === said.trim())
    if (isTaken) return t('group.nameTaken', { name: said.trim() })
    actions.renameDomainGroup(id, said)
    return undefined
  }
  return (
    <Panel
      helpAt={PANEL_HELP.group}
      kind={t('section.domainGroup')}
      name={name}
      nameOf={id}
      onRename={readOnly ? undefined : rename}
      facts={t(members.length === 1 ? 'group.membersOne' : 'group.membersOther', { count: members.length })}
      actions={
        !readOnly && (
          <MoreMenu
            size="small"
            label={t('inspector.more')}
            items={[{ label: t('group.remove'), final: true, onSelect: () => actions.removeDomainGroup(id) }]}
          />
        )
      }
      tabs={
        tidies
          ? [
              { value: 'properties', label: t('inspector.properties') },
              { value: 'tidy', label: t('section.tidyGroup') },
            ]
          : []
      }
      tab={asked}
      onTab={setTab}
    >
      {tidies && asked === 'tidy' ? (
        <TidySettingsPanel
          options={tidyOptions}
          onChange={(options) => onTidyOptionsChange?.(options)}
          applyLabel={t('group.tidyApply', { name })}
          onApply={() => onTidy(id)}
        />
      ) : members.length === 0 && !readOnly ? (
        <FieldText>{t('group.empty')}</FieldText>
      ) : (
        <PropertyRows readOnly>
          {zone && <PropertyRow label={t('inspector.zone')} value={t(`zone.${zone}`)} />}
          {names.length > 0 && <PropertyRow label={t('inspector.inside')} value={names.join(', ')} />}
        </PropertyRows>
      )}
    </Panel>
  )
}
