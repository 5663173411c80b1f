import '../inspectors.css'
import { type ReactNode, useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { PANEL_HELP } from '#renderer/kit/guide/helpTopics.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Panel } from '#renderer/kit/panels/Panel.tsx'
import { InspectorSection } from '#renderer/kit/propertyRows/InspectorSection.tsx'
import { MoreMenu } from '#renderer/kit/surfaces/MoreMenu.tsx'
import { CommentThread } from '#renderer/lazyParts.ts'
import { findContainerDiagram } from '#renderer/model/boards/containerBoards.ts'
import { commentCount } from '#renderer/model/comments/commentThreads.ts'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import { containersOf } from '#renderer/model/elements/landings.ts'
import { FIXED_ON_A_STANDIN } from '#renderer/model/elements/standIns.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import { kindLabel } from '#renderer/model/kinds/elementKinds.ts'
import { BlockFacts } from '#renderer/records/buildingBlocks/BlockFacts.tsx'
import { useComments } from '#renderer/records/comments/commentsContext.ts'
import { DefinedElsewhere } from '#renderer/records/scopeFields/DefinedElsewhere.tsx'
import type { Translate } from '#shared/words/interpolate.ts'

import { containersWord } from '../../cards/tileMarks.tsx'
import { KIND_GLYPHS } from '../../palette/kindGlyphs.ts'
import type { PaletteKind } from '../../palette/paletteLabel.ts'
import { useTabPer } from '../useTabPer.ts'
import { PanelAppearance } from './ElementAppearance.tsx'
import { elementFacts } from './elementFacts.ts'
import { elementMenu } from './elementMenu.ts'
import { ElementRows } from './ElementRows.tsx'
import type { ElementInspectorProps, OwnerAnswer } from './inspectorArguments.ts'
import { useCtx } from './rowsContext.ts'

interface ElementPanelProps extends ElementInspectorProps {
  /** The day that the board shows. */
  readonly day: string
}

/** The panel of the one element that is selected on a board. */
export function ElementInspector(given: ElementPanelProps) {
  const { t } = useStrings()
  const props = { ...given, owned: given.owned ?? ownerSaidBy(given.element, t) }
  const { element, readOnly, actions, owned, renameRequest, onOpenDocumentation } = props
  const { id, kind, name } = element
  const about = { kind: 'element', id }
  const comments = useComments()
  const [asked, setTab] = useTabPer(id)
  const [help, setHelp] = useState<string>()
  const tab = asked === 'comments' && !comments ? 'properties' : asked
  const Glyph = Object.hasOwn(KIND_GLYPHS, kind) ? KIND_GLYPHS[kind as PaletteKind] : undefined
  const menu = elementMenu(props, t, { drawing: props.unitSection?.leads ?? false })
  const mayRename = !readOnly && !owned?.fields.includes('name')

  return (
    <Panel
      helpAt={PANEL_HELP.element}
      kind={props.unitSection?.type ?? kindLabel(kind, t)}
      kindIcon={Glyph && <Glyph />}
      name={name}
      nameOf={id}
      onRename={mayRename ? (next) => void actions.updateElement(id, { name: next }) : undefined}
      movedBy={() => actions.renamedBy(id)}
      renameRequest={renameRequest?.id === id ? renameRequest.nonce : undefined}
      renameAtOnce
      facts={elementFacts(props, props.day, t)}
      status={statusOf(props)}
      actions={
        <>
          {onOpenDocumentation && (
            <Button variant="quiet" size="small" onClick={() => onOpenDocumentation(id)}>
              {t('record.open')} ›
            </Button>
          )}
          {menu.length > 0 && <MoreMenu size="small" label={t('inspector.more')} items={menu} />}
        </>
      }
      tabs={[
        { value: 'properties', label: t('inspector.properties') },
        { value: 'appearance', label: t('tab.appearance') },
        {
          value: 'comments',
          label: t('inspector.comments'),
          count: commentCount(comments?.comments ?? [], about) || undefined,
          hidden: !comments,
        },
      ]}
      tab={tab}
      onTab={setTab}
      help={help}
    >
      {/* Whoever is led to the comments finds them open. */}
      {comments && tab !== 'comments' && (
        <span tabIndex={-1} data-field="comments" onFocus={() => setTab('comments')} />
      )}
      {tab === 'properties' && <PanelProperties key={id} props={props} onHelp={setHelp} />}
      {tab === 'appearance' && <PanelAppearance key={id} props={props} onHelp={setHelp} />}
      {tab === 'comments' && <CommentThread key={id} about={about} headed={false} />}
    </Panel>
  )
}

/** What a stand-in itself says of its owner, where nobody knows more: the command holds to the same fields. */
function ownerSaidBy({ ref, description }: Element, t: Translate): OwnerAnswer | undefined {
  if (ref === undefined) return undefined
  return { label: ref || t('common.organisation'), fields: FIXED_ON_A_STANDIN, description }
}

interface PanelPropertiesProps {
  readonly props: ElementInspectorProps
  readonly onHelp: (help: string | undefined) => void
}

/** Of a unit its people come first, and what it shares with other elements is folded. */
function PanelProperties({ props, onHelp }: PanelPropertiesProps) {
  const { t } = useStrings()
  const { section, leads = false } = props.unitSection ?? {}
  // The menu of a unit makes its drawings.
  const ctx = useCtx(leads ? { ...props, onCreateDrawing: undefined } : props, 'panel')
  const rows = <ElementRows ctx={ctx} onHelp={onHelp} />
  return (
    <>
      <BlockFacts element={props.element} />
      {leads && section}
      {leads ? (
        <InspectorSection title={t('inspector.element')} note={t('inspector.elementHolds')}>
          {rows}
        </InspectorSection>
      ) : (
        rows
      )}
      {!leads && section}
    </>
  )
}

/** Where the element is defined, and the way into its containers; nothing when there is neither. */
function statusOf(props: ElementInspectorProps): ReactNode {
  const { element, model, diagram, onOpenView, owned, readOnly } = props
  const view = element.kind === 'application' ? findContainerDiagram(model, element.id) : undefined
  const leadsOn = onOpenView && view && view.id !== diagram.id
  if (!owned && !leadsOn) return undefined
  return (
    <>
      {owned && <DefinedElsewhere owner={owned} readOnly={readOnly} />}
      {leadsOn && <OpenContainerDiagram {...props} onOpen={() => onOpenView(view.id)} />}
    </>
  )
}

interface OpenContainerProps extends Pick<ElementInspectorProps, 'dayShown' | 'element' | 'model'> {
  readonly onOpen: () => void
}

function OpenContainerDiagram({ element, model, dayShown, onOpen }: OpenContainerProps) {
  const { t, language } = useStrings()
  const containers = containersOf(model.elements, element.id).length
  return (
    <>
      <Button variant="primary" size="small" data-guide="inspector.openContainer" onClick={onOpen}>
        {t('menu.openContainer')}
      </Button>
      <span>
        {containersWord(containers, t).replace(' ›', '')}
        {dayShown && ` · ${t('inspector.opensOn', { day: formatDay(dayShown, language) })}`}
      </span>
    </>
  )
}
