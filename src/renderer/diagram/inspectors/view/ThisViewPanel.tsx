import '../inspectors.css'
import './linesTab.css'
import { useMemo } from 'react'

import { isAutoRoute } from '#renderer/geometry/lineRoutes.ts'
import { Button } from '#renderer/kit/buttons/Button.tsx'
import { PANEL_HELP } from '#renderer/kit/guide/helpTopics.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Panel } from '#renderer/kit/panels/Panel.tsx'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import { PropertyRow } from '#renderer/kit/propertyRows/PropertyRow.tsx'
import { PropertyRows } from '#renderer/kit/propertyRows/PropertyRows.tsx'
import type { TabItem } from '#renderer/kit/tabs/Tabs.tsx'
import { isBoardKind } from '#renderer/model/boards/canvasKinds.ts'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import { isFlow } from '#renderer/model/elements/landings.ts'
import { routeFor } from '#renderer/model/kinds/boardRoutes.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { aspectConfigFor } from '#renderer/model/technology/aspectColumns.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { useEditor } from '../../editorShell/editorContext.ts'
import type { EditorParts } from '../../editorShell/editorParts.ts'
import { EMPTY_SELECTION } from '../../edits/boardSelection.ts'
import { TidySettingsPanel } from '../../landscape/TidySettingsPanel.tsx'
import { containerFacts } from './boardLines.ts'
import { LinesTab } from './LinesTab.tsx'
import { UnlandedLines } from './UnlandedLines.tsx'
import { useShownBoard } from './useShownBoard.ts'

/** The panel of the view itself. */
export function ThisViewPanel() {
  const { t, language } = useStrings()
  const editor = useEditor()
  const { kept: view, view: settings, state, readOnly, board, dialogs, layout, panel } = editor
  const { tidyOptions, setTidyOptions } = settings
  const facts = useContainerFacts(editor)
  const tidies = !readOnly && (view.kind === 'layer7' || view.kind === 'container')
  const tabs = viewTabs({ lineCount: facts?.lines, tidies }, t)
  const tab = tabs.some(({ value }) => value === dialogs.thisViewTab) ? dialogs.thisViewTab : 'properties'
  const day = board.lookingAt ? formatDay(board.lookingAt, language) : t('inspector.today')

  const head = facts
    ? {
        kind: t('c4.aboutDiagram'),
        name: state.model.elements.find(({ id }) => id === view.applicationElementId)?.name ?? view.name,
        facts: t('c4.facts', { containers: facts.containers, around: facts.around, lines: facts.lines, day }),
      }
    : {
        kind: t('inspector.thisView'),
        name: view.name,
        facts: t('inspector.viewFacts', {
          elements: view.members.length,
          lines: linesOn(view, state.model).length,
          day,
        }),
      }
  // A line may be picked in the list of lines.
  const close = () => {
    dialogs.setThisViewOpen(false)
    panel.choose(EMPTY_SELECTION)
  }
  return (
    <Panel
      {...head}
      helpAt={PANEL_HELP.view}
      dataGuide="board.inspector"
      help={t('inspector.empty')}
      onClose={close}
      tabs={tabs.length > 1 ? tabs : []}
      tab={tab}
      onTab={dialogs.setThisViewTab}
    >
      {tab === 'lines' && <LinesTab />}
      {tab === 'tidy' && (
        <TidySettingsPanel
          options={tidyOptions}
          onChange={setTidyOptions}
          applyLabel={t('inspector.tidy')}
          // Whoever lays the board out has told the person of a failure.
          onApply={() => void layout.handleTidy(tidyOptions).catch(() => {})}
        />
      )}
      {tab === 'properties' && (
        <>
          {facts?.description && <p className="bk-lines__said">{facts.description}</p>}
          {facts && <UnlandedLines />}
          <ViewRows day={day} />
        </>
      )}
    </Panel>
  )
}

/** Nothing for a view that is not the inside of an application. */
function useContainerFacts(editor: EditorParts) {
  const { shownModel: model } = editor.board
  const { kind } = editor.kept
  const shown = useShownBoard(editor)
  return useMemo(
    () => (kind === 'container' && shown ? containerFacts(model, shown.diagram, shown.day) : undefined),
    [kind, model, shown],
  )
}

function viewTabs(
  { lineCount, tidies }: { readonly lineCount: number | undefined; readonly tidies: boolean },
  t: Translate,
): readonly TabItem[] {
  return [
    { value: 'properties', label: t('inspector.properties') },
    ...(lineCount === undefined ? [] : [{ value: 'lines', label: t('c4.lines'), count: lineCount }]),
    ...(tidies ? [{ value: 'tidy', label: t('inspector.tidy') }] : []),
  ]
}

function linesOn({ members }: StoredDiagram, { relations }: StoredModel) {
  const ids = new Set(members.map(({ id }) => id))
  return relations.filter((line) => isFlow(line) && ids.has(line.sourceId) && ids.has(line.targetId))
}

function ViewRows({ day }: { readonly day: string }) {
  const { t } = useStrings()
  const { kept: view, state, readOnly, dialogs } = useEditor()
  const columns = aspectConfigFor(view)
  const lines = linesOn(view, state.model)
  const byHand = lines.filter(({ id }) => {
    const route = routeFor(view, id)
    return route && !isAutoRoute(route)
  }).length
  const groupCount = view.groups?.length ?? 0
  return (
    <>
      <PropertyRows readOnly>
        <PropertyRow label={t('inspector.shownDay')} value={day} />
        {columns.length > 0 && (
          <PropertyRow label={t('inspector.columns')} value={columns.map(({ label }) => label).join(', ')} />
        )}
      </PropertyRows>
      {view.kind !== 'container' && (
        <PanelSection title={t('inspector.onThisBoard')}>
          <PropertyRows readOnly>
            <PropertyRow label={t('inspector.elements')} value={String(view.members.length)} />
            <PropertyRow
              label={t('inspector.lines')}
              value={
                byHand > 0
                  ? t('inspector.linesHand', { count: lines.length, hand: byHand })
                  : String(lines.length)
              }
            />
            {groupCount > 0 && <PropertyRow label={t('inspector.groups')} value={String(groupCount)} />}
          </PropertyRows>
        </PanelSection>
      )}
      {!readOnly && isBoardKind(view.kind) && (
        <div className="bk-inspector-actions">
          <Button size="small" onClick={() => dialogs.setSettingsDiagramId(view.id)}>
            {t('inspector.viewSettings')}
          </Button>
        </div>
      )}
    </>
  )
}
