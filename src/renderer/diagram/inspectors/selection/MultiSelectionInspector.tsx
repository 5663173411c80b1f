import '../inspectors.css'
import { IconButton } from '#renderer/kit/buttons/IconButton.tsx'
import { PANEL_HELP } from '#renderer/kit/guide/helpTopics.ts'
import { CloseIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Panel } from '#renderer/kit/panels/Panel.tsx'
import type { MenuEntry } from '#renderer/kit/surfaces/menuEntries.ts'
import { MoreMenu } from '#renderer/kit/surfaces/MoreMenu.tsx'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'

import { type BoardSelection, selectionCount } from '../../editor/boardSelection.ts'
import type { EditorActions } from '../../editor/editorActions.ts'
import { deletableSelection } from '../../edits/deleteSelection.ts'
import { Arrange } from './Arrange.tsx'
import { BulkElementRows } from './BulkElementRows.tsx'
import { BulkLineRows } from './BulkLineRows.tsx'
import { selectionItems, selectionWords } from './selectionWords.ts'

interface MultiSelectionInspectorProps {
  readonly selection: BoardSelection
  readonly model: StoredModel
  readonly diagram?: StoredDiagram | undefined
  readonly readOnly?: boolean | undefined
  readonly actions?: EditorActions | undefined
  readonly onRequestLogoUpload?: (() => void) | undefined
  readonly onSelectionChange?: ((selection: BoardSelection) => void) | undefined
  readonly onRequestDelete?: ((selection: BoardSelection) => void) | undefined
}

/** The panel of several things that are selected on a board together. */
export function MultiSelectionInspector({
  selection,
  model,
  diagram,
  readOnly = false,
  actions: given,
  onRequestLogoUpload,
  onSelectionChange,
  onRequestDelete,
}: MultiSelectionInspectorProps) {
  const { t } = useStrings()
  const { elementIds, connectionIds, domainGroups } = selection
  const actions = readOnly ? undefined : given
  const total = selectionCount(selection)
  const elements = model.elements.filter(({ id }) => elementIds.includes(id))
  const lines = model.relations.filter(({ id }) => connectionIds.includes(id))
  const onlyElements = connectionIds.length === 0 && domainGroups.length === 0

  const removeFromView = () => {
    const leaving = diagram ? deletableSelection(selection, diagram).elementIds : []
    if (leaving.length > 0) actions?.removeFromDiagram(leaving)
  }
  const more: readonly MenuEntry[] = [
    ...(actions && diagram && onlyElements
      ? [{ label: t('inspector.fromThisView'), onSelect: removeFromView }]
      : []),
    ...(actions && onRequestDelete
      ? [
          {
            label: t('inspector.deleteCount', { count: total }),
            final: true,
            onSelect: () => onRequestDelete(selection),
          },
        ]
      : []),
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
      facts={actions && t('inspector.bulkNote')}
      actions={more.length > 0 && <MoreMenu size="small" label={t('inspector.more')} items={more} />}
      help={t(
        elementIds.length + domainGroups.length > 0 ? 'inspector.multiHint' : 'inspector.multiHintLines',
      )}
    >
      <ul className="inspector-list">
        {selectionItems(selection, model, diagram).map(({ id, label, without }) => (
          <li key={id}>
            <span>{label}</span>
            {onSelectionChange && (
              <IconButton
                size="small"
                label={t('inspector.takeOut', { name: label })}
                onClick={() => onSelectionChange(without)}
              >
                <CloseIcon size={12} />
              </IconButton>
            )}
          </li>
        ))}
      </ul>
      {actions && elementIds.length > 0 && (
        <BulkElementRows
          ids={elementIds}
          elements={elements}
          diagram={diagram}
          actions={actions}
          onRequestLogoUpload={onRequestLogoUpload}
          besideLines={connectionIds.length > 0}
        />
      )}
      {actions && lines.length > 0 && (
        <BulkLineRows lines={lines} actions={actions} besideElements={elementIds.length > 0} />
      )}
      {actions && elementIds.length > 1 && (
        <Arrange count={elementIds.length} onLandscape={diagram?.kind === 'layer7'} />
      )}
    </Panel>
  )
}
