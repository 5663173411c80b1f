import './elementPage.css'
import { type ReactNode, useRef, useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PageDialog } from '#renderer/kit/pages/PageDialog.tsx'
import { PageState } from '#renderer/kit/pages/PageState.tsx'
import { SeamResizer } from '#renderer/kit/panels/SeamResizer.tsx'
import { focusFieldWhenDrawn } from '#renderer/kit/propertyRows/focusFieldWhenDrawn.ts'
import { RecordActions } from '#renderer/kit/recordPage/RecordActions.tsx'
import { RecordPage } from '#renderer/kit/recordPage/RecordPage.tsx'
import type { RecordSection } from '#renderer/kit/recordPage/recordSections.ts'
import type { MenuEntry } from '#renderer/kit/surfaces/menuEntries.ts'
import { documentedElements } from '#renderer/model/documents/documentedElements.ts'
import { fillEmptySections } from '#renderer/model/documents/emptySections.ts'
import { headingsAt } from '#renderer/model/documents/headings.ts'
import { historyOf } from '#renderer/model/history/subjectPlace.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import { kindLabel } from '#renderer/model/kinds/elementKinds.ts'
import { isUnit } from '#renderer/model/organisation/units.ts'
import { drawnHeading } from '#renderer/records/documents/drawnHeading.ts'
import { renderMarkdown } from '#renderer/records/documents/renderMarkdown.tsx'
import { useWritingView } from '#renderer/records/documents/useWritingView.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { useAsked } from '#renderer/shell/frame/usePlace.ts'
import { useOpenScopeGone } from '#renderer/shell/parts/useOpenScopeGone.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { RECORD_RAIL } from '#renderer/shell/preferences/panelWidths.ts'
import { useSeamWidth } from '#renderer/shell/preferences/useSeamWidth.ts'

import { RecordRail } from './RecordRail.tsx'
import { RecordText } from './RecordText.tsx'
import { useRecordText, type WriteElement } from './useRecordText.ts'
import { WritingWindow } from './WritingWindow.tsx'

export interface DocumentationPageProps {
  readonly elementId: string
  /** The view over which the page was opened. */
  readonly viewId?: string | undefined
  /** What the scope that defines the element says of it; only that scope then writes the text. */
  readonly ownersText?: string | undefined
  readonly nameLocked: boolean
  /** What may be left of an element that no longer exists. */
  readonly leftOfGone: ReactNode
  readonly onWrite: WriteElement
  readonly sectionsOf: (element: Element) => readonly RecordSection[]
  readonly menuOf: (element: Element) => readonly MenuEntry[]
  /** Asks first where something is being written. */
  readonly onShow: (elementId: string) => void
  /** To where the person came from. */
  readonly onBack: () => void
  readonly onClose: () => void
}

/** All that is told of one element, and its text first. */
export function DocumentationPage(props: DocumentationPageProps) {
  const { elementId, viewId, onShow, onClose } = props
  const { t } = useStrings()
  const { indexed } = useScopeSession()
  const [railWidth, setRailWidth] = useSeamWidth('documentation.rail', RECORD_RAIL.default)
  // The next text opens as the last one was written.
  const writingView = useWritingView()
  const element = useLastSeen(elementId)
  const view = viewId === undefined ? undefined : indexed().diagrams.get(viewId)
  const groups = documentedElements(indexed(), view)
  const order = groups.flatMap(({ elements }) => elements.map(({ id }) => id))

  return (
    <PageDialog aria-label={t('doc.title')} onClose={onClose}>
      {element ? (
        <div className="doc-record">
          <div className="doc-record__beside" style={{ width: railWidth }}>
            <RecordRail groups={groups} current={elementId} onOpen={onShow} />
          </div>
          <SeamResizer
            orientation="vertical"
            region="before"
            value={railWidth}
            min={RECORD_RAIL.min}
            max={RECORD_RAIL.max}
            defaultValue={RECORD_RAIL.default}
            onChange={setRailWidth}
            label={t('doc.resizeRail')}
          />
          <ElementRecord
            {...props}
            key={elementId}
            element={element}
            viewName={view?.name}
            order={order}
            writingView={writingView}
          />
        </div>
      ) : (
        <PageState
          state="empty"
          title={t('command.gone')}
          steps={props.leftOfGone}
          action={{ label: t('doc.close'), onPress: onClose }}
        />
      )}
    </PageDialog>
  )
}

/** An element that somebody deletes stays here as it was, since its text may be being written. */
function useLastSeen(id: string): Element | undefined {
  const { indexed } = useScopeSession()
  const now = indexed().elements.get(id)
  const [seen, see] = useState(now)
  if (now && now !== seen) see(now)
  return now ?? (seen?.id === id ? seen : undefined)
}

interface ElementRecordProps extends DocumentationPageProps {
  readonly element: Element
  readonly viewName: string | undefined
  /** The elements in the order in which they are read. */
  readonly order: readonly string[]
  readonly writingView: ReturnType<typeof useWritingView>
}

function ElementRecord({ element, viewName, order, writingView, ownersText, ...page }: ElementRecordProps) {
  const { id, kind, name, description = '' } = element
  const { t } = useStrings()
  const { indexed, readOnly } = useScopeSession()
  const { moves, tree } = useParts()
  const isGone = !indexed().elements.has(id)
  const isScopeGone = useOpenScopeGone()
  const refused = refusal()
  const text = useRecordText(id, page.onWrite, refused)
  const box = useRef<HTMLDivElement>(null)
  const mayWrite = !readOnly && !isGone && ownersText === undefined
  useAsked(true, ({ edit, field }) => {
    if (edit && mayWrite && text.draft === undefined) text.begin()
    if (field !== undefined) focusFieldWhenDrawn(field)
  })

  const at = order.indexOf(id)
  const said = ownersText ?? description
  const keptIn = ownersText === undefined ? undefined : tree.index.lookup(id)?.master
  const headings = headingsAt(said)
  const sections = page.sectionsOf(element)
  const goToHeading = (index: number) =>
    box.current && drawnHeading(box.current, headings, index)?.scrollIntoView({ behavior: 'smooth' })

  return (
    <>
      <RecordPage
        dataGuide="record.page"
        back={{ label: t('doc.close'), onPress: page.onBack }}
        title={name}
        onRename={
          readOnly || isGone || page.nameLocked ? undefined : (next) => void page.onWrite(id, { name: next })
        }
        status={statusOf()}
        actions={
          <>
            <Step label="previous" to={at < 0 ? undefined : order[at - 1]} onShow={page.onShow} />
            <Step label="next" to={at < 0 ? undefined : order[at + 1]} onShow={page.onShow} />
            <RecordActions
              verbs={
                !isGone && (
                  <Button variant="quiet" onClick={() => moves.go(historyOf('description', id))}>
                    {t('common.history')}
                  </Button>
                )
              }
              edit={mayWrite ? { onPress: () => text.begin(), guide: 'record.editText' } : undefined}
              more={isGone ? [] : page.menuOf(element)}
            />
          </>
        }
        sections={[
          {
            id: 'text',
            heading: t('doc.text'),
            within: headings
              .map((heading, index) => ({ ...heading, index }))
              .filter(({ level }) => level <= 3)
              .map(({ text: label, level, index }) => ({
                id: `${index}`,
                label,
                isSub: level === 3,
                onPress: () => goToHeading(index),
              })),
            children: (
              <RecordText
                box={box}
                drawn={
                  said.trim() === ''
                    ? undefined
                    : renderMarkdown(fillEmptySections(said, t('common.empty')), { scope: keptIn })
                }
                onWrite={mayWrite ? text.begin : undefined}
              />
            ),
          },
          ...sections,
        ]}
      />
      {text.draft !== undefined && (
        <WritingWindow
          name={name}
          shown={writingView}
          text={text}
          refused={refused}
          aside={sections.filter((section) => section.id !== 'comments')}
        />
      )}
    </>
  )

  function statusOf(): string {
    const word = isUnit(element) ? t('operating.unit') : kindLabel(kind, t)
    return viewName !== undefined && at >= 0 ? t('doc.statusOn', { kind: word, view: viewName }) : word
  }
  function refusal(): string | undefined {
    if (isScopeGone) return t('shell.scopeGone')
    if (isGone) return t('command.gone')
    return readOnly ? t('shell.readOnlyRefused') : undefined
  }
}

const STEPS = {
  previous: { name: 'doc.previous', short: 'doc.previousShort', none: 'doc.firstInList' },
  next: { name: 'doc.next', short: 'doc.nextShort', none: 'doc.lastInList' },
} as const

interface StepProps {
  readonly label: keyof typeof STEPS
  readonly to: string | undefined
  readonly onShow: (elementId: string) => void
}

function Step({ label, to, onShow }: StepProps) {
  const { t } = useStrings()
  const words = STEPS[label]
  return (
    <Button
      variant="quiet"
      aria-label={t(words.name)}
      reason={to === undefined ? t(words.none) : undefined}
      onClick={() => to !== undefined && onShow(to)}
    >
      {label === 'previous' ? `‹ ${t(words.short)}` : `${t(words.short)} ›`}
    </Button>
  )
}
