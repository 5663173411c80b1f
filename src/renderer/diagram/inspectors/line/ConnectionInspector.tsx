/*
 * Shows the selected line in a panel: its ends as the name, a short summary, and one of two tabs.
 * Properties come from connectionRows, appearance from ConnectionAppearance, and both send their
 * help words up to the state held here. Both are keyed by the line, so that choosing another
 * starts them afresh and no open editor carries over.
 */
import { useState } from 'react'

import { PANEL_HELP } from '#renderer/kit/guide/helpTopics.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Panel } from '#renderer/kit/panels/Panel.tsx'
import { RowSet } from '#renderer/kit/propertyRows/RowSet.tsx'
import { MoreMenu } from '#renderer/kit/surfaces/MoreMenu.tsx'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { useEditor } from '../../editorShell/editorContext.ts'
import { lineDoubleClickTarget } from '../../requests/doubleClicks.ts'
import { useTabPer } from '../useTabPer.ts'
import { ConnectionAppearance, routeFacts } from './ConnectionAppearance.tsx'
import { lineEndsWords } from './lineEndsWords.ts'
import { connectionRows } from './lineRows.tsx'

/** The panel of the one line that is selected on a board. */
export function ConnectionInspector({ line }: { readonly line: Relation }) {
  const { t, language } = useStrings()
  const { diagram: board, state, readOnly, deletes, clicks } = useEditor()
  const { model, actions } = state
  const { id } = line
  // Without a target inside, the rows get no handler for opening the lines that land here.
  const leadsInside = lineDoubleClickTarget(model, board, id) !== undefined
  const [tab, setTab] = useTabPer(id)
  const [help, setHelp] = useState<string>()
  // An end whose element is not in the model shows as "?".
  const nameOf = (elementId: string) => model.elements.find((each) => each.id === elementId)?.name ?? '?'

  return (
    <Panel
      helpAt={PANEL_HELP.connection}
      kind={t('section.connection')}
      name={lineEndsWords(line, nameOf)}
      facts={factsOf(line, board, t)}
      actions={
        !readOnly && (
          <MoreMenu
            size="small"
            label={t('inspector.more')}
            items={[
              {
                label: t('route.deleteConnection'),
                final: true,
                onSelect: () => deletes.requestDeleteConnection(id),
              },
            ]}
          />
        )
      }
      tabs={[
        { value: 'properties', label: t('inspector.properties') },
        { value: 'appearance', label: t('tab.appearance') },
      ]}
      tab={tab}
      onTab={setTab}
      help={help}
    >
      {tab === 'appearance' ? (
        <ConnectionAppearance key={id} line={line} onHelp={setHelp} />
      ) : (
        <RowSet
          key={id}
          surface="panel"
          readOnly={readOnly}
          onHelp={setHelp}
          rows={connectionRows({
            line,
            model,
            nameOf,
            // The id is bound here, so the rows hand over just the fields that change.
            update: (patch) => actions.updateConnection(id, patch),
            onOpenLanding: leadsInside ? clicks.handleLineDoubleClick : undefined,
            language,
            t,
          })}
        />
      )}
    </Panel>
  )
}

/**
 * Leaves out what has nothing to tell: an unset certainty, a route that is not stored, and zero
 * bends. An automatic route with one bend and no certainty gives two parts joined by a dot; an
 * unrouted line without certainty gives ''. The route section, in contrast, spells out "none" and
 * 0.
 */
function factsOf(line: Relation, board: StoredDiagram, t: Translate): string {
  const { certainty } = line
  const { status, bends } = routeFacts(line, board)
  return [
    certainty && t(`certainty.${certainty}`),
    status !== 'none' && t(`route.${status}`),
    bends > 0 && t(bends === 1 ? 'route.bendsOne' : 'route.bendsOther', { count: bends }),
  ]
    .filter(Boolean)
    .join(' · ')
}
