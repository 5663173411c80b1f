/*
 * Shows how a line looks and how it is routed, and writes each change back. Two places lie behind
 * it: colour, style, arrowheads and routing are fields of the relation and go through
 * updateConnection, while sides, bends and the pin belong to the route that the board stores.
 * Sides and the reset go through the layout, and keeping a route through setRouteSource. An unset
 * style, arrowhead, routing or side is read as '', so that its field has a value to match against
 * the options.
 */
import '../inspectors.css'
import { routeSource, type SidesPatch } from '#renderer/geometry/lineRoutes.ts'
import { Button } from '#renderer/kit/buttons/Button.tsx'
import { ColorField } from '#renderer/kit/fields/ColorField.tsx'
import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { Select } from '#renderer/kit/fields/Select.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import { PropertyRow } from '#renderer/kit/propertyRows/PropertyRow.tsx'
import { PropertyRows } from '#renderer/kit/propertyRows/PropertyRows.tsx'
import type { RowEditor } from '#renderer/kit/propertyRows/RowEditing.tsx'
import { fieldEdit } from '#renderer/model/commands/command.ts'
import { routeFor } from '#renderer/model/kinds/boardRoutes.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'

import { useEditor } from '../../editorShell/editorContext.ts'
import { choiceOf, choicesIn, wordFor } from '../choices.ts'
import { ColourWords } from '../ColourWords.tsx'
import { FieldsEditor } from '../FieldsEditor.tsx'
import { ARROWHEAD_OPTIONS, ATTACH_SIDE_OPTIONS, LINE_STYLE_OPTIONS, ROUTING_OPTIONS } from './lineChoices.ts'

/**
 * Shared by the whole tab and its route section. Both pass onHelp on to their rows, and undefined
 * stands for no help to show.
 */
interface ConnectionAppearanceProps {
  readonly line: Relation
  readonly onHelp: (help: string | undefined) => void
}

/** How a line is drawn, and how it finds its way over the board. */
export function ConnectionAppearance({ line, onHelp }: ConnectionAppearanceProps) {
  const { t } = useStrings()
  const { state, readOnly } = useEditor()
  // The colour is written with a fieldEdit key, so that changes in a row while picking count as
  // one undo step; the other fields here are written without one.
  const { actions } = state
  // A line without a style gets '' here, and the row falls back to the words for the solid default
  // if that has no word of its own. The colour stays undefined, and the row then has its own words
  // for empty.
  const { id, color, lineStyle = '' } = line
  return (
    <>
      <PropertyRows readOnly={readOnly} onHelp={onHelp}>
        <PropertyRow
          label={t('field.colour')}
          value={color}
          display={color && <ColourWords colour={color} />}
          empty={t('option.default')}
          edit={(editor) => (
            <FieldsEditor editor={editor} staysOpen>
              <ColorField
                label={t('field.colour')}
                ariaLabel={t('field.edgeColour')}
                value={color}
                onChange={(next) => actions.updateConnection(id, { color: next }, fieldEdit(id, 'color'))}
              />
            </FieldsEditor>
          )}
        />
        <PropertyRow
          label={t('field.lineStyle')}
          value={lineStyle}
          display={wordFor(LINE_STYLE_OPTIONS, lineStyle, t) ?? t('option.solidDefault')}
          edit={{ options: choicesIn(LINE_STYLE_OPTIONS, t) }}
          onCommit={(chosen) =>
            actions.updateConnection(id, { lineStyle: choiceOf(LINE_STYLE_OPTIONS, chosen) })
          }
        />
        <PropertyRow
          label={t('field.arrowheads')}
          help={t('field.directionHelp')}
          value={arrowheadWords(line, t)}
          edit={(editor) => <ArrowheadEditor line={line} editor={editor} />}
        />
      </PropertyRows>
      <RouteSection line={line} onHelp={onHelp} />
    </>
  )
}

/**
 * The order counts: source comes before target in the words and in the editor, and the first one
 * takes the focus.
 */
const HEADS = ['sourceArrowhead', 'targetArrowhead'] as const

function arrowheadWords(line: Relation, t: (key: string) => string): string {
  // Both ends must be unset for this. With one end set, both are spelled out, the unset one by the
  // word for ''.
  if (HEADS.every((head) => line[head] === undefined)) return t('field.arrowheadsFollow')
  return HEADS.map((head) => wordFor(ARROWHEAD_OPTIONS, line[head] ?? '', t)).join(' · ')
}

interface ArrowheadEditorProps {
  readonly line: Relation
  readonly editor: RowEditor
}

/**
 * Each select writes its own end as soon as it changes, so changing both ends makes two updates.
 */
function ArrowheadEditor({ line, editor }: ArrowheadEditorProps) {
  const { t } = useStrings()
  const { actions } = useEditor().state
  const labels = { sourceArrowhead: t('field.source'), targetArrowhead: t('field.target') }
  return (
    <FieldsEditor editor={editor}>
      {HEADS.map((head, at) => (
        <label key={head} className="bk-inspector-editor__pair">
          <FieldText>{labels[head]}</FieldText>
          <Select
            data-fit
            aria-label={labels[head]}
            autoFocus={at === 0}
            value={line[head] ?? ''}
            options={choicesIn(ARROWHEAD_OPTIONS, t)}
            onChange={(chosen) =>
              actions.updateConnection(line.id, { [head]: choiceOf(ARROWHEAD_OPTIONS, chosen) })
            }
          />
        </label>
      ))}
    </FieldsEditor>
  )
}

/**
 * Keyed by the statuses that routeFacts gives; a further status needs a note here as well as its
 * own "route." word.
 */
const ROUTE_NOTES = { none: 'route.noteNone', auto: 'route.noteAuto', manual: 'route.noteManual' } as const

/** How the route of a line came about; "none" while the board stores nothing of it. */
export function routeFacts({ id }: Relation, board: StoredDiagram) {
  // A line that the board has no route for gives "none" and 0 bends. A stored route with three
  // waypoints gives 3, and one without waypoints also gives 0, so the status is what tells the two
  // apart. The panel's facts use this too, and so agree with the route section.
  const route = routeFor(board, id)
  const status = route ? routeSource(route) : 'none'
  return { route, status, bends: route?.waypoints.length ?? 0 } as const
}

function RouteSection({ line, onHelp }: ConnectionAppearanceProps) {
  const { t } = useStrings()
  const { diagram, state, readOnly, layout } = useEditor()
  const { actions } = state
  const { route, status, bends } = routeFacts(line, diagram)
  // Decides both the word on the button and what it does: a manual route is handed back to "auto",
  // anything else becomes "manual". A line without a route can be kept too, and route is then
  // undefined.
  const isManual = status === 'manual'
  // Zero takes the plural, as in "Not routed yet, 0 bends".
  const led = [
    t(`route.${status}`),
    t(bends === 1 ? 'route.bendsOne' : 'route.bendsOther', { count: bends }),
  ].join(', ')
  // One builder for both ends, as they differ in label and field alone. The value is read from the
  // stored route and the layout is not awaited, so the row shows a new side once the board holds
  // it.
  const side = (label: string, field: keyof SidesPatch) => (
    <PropertyRow
      label={label}
      value={route?.[field] ?? ''}
      display={wordFor(ATTACH_SIDE_OPTIONS, route?.[field] ?? '', t)}
      edit={{ options: choicesIn(ATTACH_SIDE_OPTIONS, t) }}
      onCommit={(chosen) =>
        void layout.handleSetRouteSides(line.id, { [field]: choiceOf(ATTACH_SIDE_OPTIONS, chosen) })
      }
    />
  )
  return (
    <PanelSection title={t('section.route')}>
      <FieldText>
        {led}
        {route?.pinned && ` · ${t('route.pinned')}`}. {t(ROUTE_NOTES[status])}
      </FieldText>
      <PropertyRows readOnly={readOnly} onHelp={onHelp}>
        <PropertyRow
          label={t('field.routing')}
          help={t('field.routingHelp')}
          value={line.routing ?? ''}
          display={wordFor(ROUTING_OPTIONS, line.routing ?? '', t)}
          edit={{ options: choicesIn(ROUTING_OPTIONS, t) }}
          onCommit={(chosen) =>
            actions.updateConnection(line.id, { routing: choiceOf(ROUTING_OPTIONS, chosen) })
          }
        />
        {side(t('field.leavesFrom'), 'sourceSide')}
        {side(t('field.arrivesAt'), 'targetSide')}
      </PropertyRows>
      {!readOnly && (
        <div className="bk-inspector-actions">
          <Button
            size="small"
            onClick={() => actions.setRouteSource(line.id, isManual ? 'auto' : 'manual', route)}
          >
            {t(isManual ? 'route.unpin' : 'route.pin')}
          </Button>
          <Button variant="quiet" size="small" onClick={() => void layout.handleResetRoute(line.id)}>
            {t('route.resetToAutomatic')}
          </Button>
        </div>
      )}
    </PanelSection>
  )
}
