/*
 * Shows one domain group of the board: its name, its size, and either its properties or the
 * settings for tidying it. Everything is worked out from the kept board on each render; the chosen
 * tab is the one thing held here. Renaming and removing go through the actions, tidying through
 * the layout. Read only, the panel drops the menu, the tabs and the renaming.
 */
import '../inspectors.css'
import { useState } from 'react'

import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { PANEL_HELP } from '#renderer/kit/guide/helpTopics.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Panel } from '#renderer/kit/panels/Panel.tsx'
import { PropertyRow } from '#renderer/kit/propertyRows/PropertyRow.tsx'
import { PropertyRows } from '#renderer/kit/propertyRows/PropertyRows.tsx'
import { MoreMenu } from '#renderer/kit/surfaces/MoreMenu.tsx'

import { useEditor } from '../../editorShell/editorContext.ts'
import { isGroupNameTaken } from '../../edits/domainGroupEdits.ts'
import { TidySettingsPanel } from '../../landscape/TidySettingsPanel.tsx'

/** The panel of the one domain group that is selected on a landscape. */
export function DomainGroupInspector({ id }: { readonly id: string }) {
  const { t } = useStrings()
  const { kept: board, view, state, readOnly, layout } = useEditor()
  const { model, actions } = state
  // Holds the tab that was asked for. The body checks readOnly as well, so "tidy" does not show
  // its settings on a board that is only read.
  const [asked, setTab] = useState('properties')
  const groups = board.groups ?? []
  const name = groups.find((group) => group.id === id)?.name ?? id
  const members = board.members.filter(({ group }) => group === id)
  // A member whose element is not in the model is named by its id.
  const names = members.map(
    (member) => model.elements.find((each) => each.id === member.id)?.name ?? member.id,
  )
  const [first] = members
  // The first member speaks for the whole group, and one without a zone counts as "landscape". An
  // empty group has no zone, and that row is left out.
  const zone = first && (first.zone ?? 'landscape')

  const rename = (said: string) => {
    // A returned text is the objection to show, and undefined means that the name was taken on.
    // The name is trimmed for the message, but goes to the action as it was typed.
    if (isGroupNameTaken(board, id, said)) return t('group.nameTaken', { name: said.trim() })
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
        readOnly
          ? []
          : [
              { value: 'properties', label: t('inspector.properties') },
              { value: 'tidy', label: t('section.tidyGroup') },
            ]
      }
      tab={asked}
      onTab={setTab}
    >
      {!readOnly && asked === 'tidy' ? (
        <TidySettingsPanel
          options={view.groupTidyOptions}
          onChange={view.setGroupTidyOptions}
          applyLabel={t('group.tidyApply', { name })}
          onApply={() => void layout.handleTidyGroup(id)}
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
