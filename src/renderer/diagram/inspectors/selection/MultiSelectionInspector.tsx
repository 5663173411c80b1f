import '../inspectors.css'
import { IconButton } from '#renderer/kit/buttons/IconButton.tsx'
import { PANEL_HELP } from '#renderer/kit/guide/helpTopics.ts'
import { CloseIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Panel } from '#renderer/kit/panels/Panel.tsx'
import type { MenuEntry } from '#renderer/kit/surfaces/menuEntries.ts'
import { MoreMenu } from '#renderer/kit/surfaces/MoreMenu.tsx'

import { useEditor } from '../../editorShell/editorContext.ts'
import { selectionCount } from '../../edits/boardSelection.ts'
import { deletableSelection } from '../../edits/deleteSelection.ts'
import { Arrange } from './Arrange.tsx'
import { BulkElementRows } from './BulkElementRows.tsx'
import { BulkLineRows } from './BulkLineRows.tsx'
import { selectionItems, selectionWords } from './selectionWords.ts'

/** The panel of several things that are selected on a board together. */
export function MultiSelectionInspector() {
  const { t } = useStrings()
  const { kept: board, state, readOnly, deletes } = useEditor()
  const { model, selection, actions } = state
  const { elementIds, connectionIds, domainGroups } = selection
  const total = selectionCount(selection)
  const elements = model.elements.filter(({ id }) => elementIds.includes(id))
  const lines = model.relations.filter(({ id }) => connectionIds.includes(id))
  const onlyElements = connectionIds.length === 0 && domainGroups.length === 0

  const removeFromView = () => {
    const leaving = deletableSelection(selection, board).elementIds
    if (leaving.length > 0) actions.removeFromDiagram(leaving)
  }
  const more: readonly MenuEntry[] = [
    ...(onlyElements ? [{ label: t('inspector.fromThisView'), onSelect: removeFromView }] : []),
    {
      label: t('inspector.deleteCount', { count: total }),
      final: true,
      onSelect: () => deletes.requestDeleteSelection(selection),
    },
  ]
  return (
    <Panel
      helpAt={PANEL_HELP.several}
      kind={selectionWords(
        {
          elementCount: elementIds.length,
          elements,
          lineCount: connectionIds.length,
          groupCount: domainGroups.length,
        },
        t,
      )}
      name={t('inspector.selected', { count: total })}
      facts={!readOnly && t('inspector.bulkNote')}
      actions={!readOnly && <MoreMenu size="small" label={t('inspector.more')} items={more} />}
      help={t(
        elementIds.length + domainGroups.length > 0 ? 'inspector.multiHint' : 'inspector.multiHintLines',
      )}
    >
      <ul className="inspector-list">
        {selectionItems(selection, model, board).map(({ id, label, without }) => (
          <li key={id}>
            <span>{label}</span>
            <IconButton
              size="small"
              label={t('inspector.takeOut', { name: label })}
              onClick={() => state.setSelection(without)}
            >
              <CloseIcon size={12} />
            </IconButton>
          </li>
        ))}
      </ul>
      {!readOnly && elementIds.length > 0 && (
        <BulkElementRows ids={elementIds} elements={elements} besideLines={connectionIds.length > 0} />
      )}
      {!readOnly && lines.length > 0 && <BulkLineRows lines={lines} besideElements={elementIds.length > 0} />}
      {!readOnly && elementIds.length > 1 && <Arrange />}
    </Panel>
  )
}
