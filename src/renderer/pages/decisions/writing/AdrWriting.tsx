import '../decisions.css'
import { useEffect, useRef, useState } from 'react'

import { useMergedDraft } from '#renderer/kit/drafts/useMergedDraft.ts'
import { TitleField } from '#renderer/kit/fields/TitleField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { FocusedWindow } from '#renderer/kit/pages/FocusedWindow.tsx'
import { Segmented } from '#renderer/kit/pages/Segmented.tsx'
import { MarkdownEditor } from '#renderer/lazyParts.ts'
import type { AdrGateItem } from '#renderer/model/decisions/adrGate.ts'
import { edited, formatAdrNumber, nextAdrNumber } from '#renderer/model/decisions/decisions.ts'
import { adrGateSection } from '#renderer/model/decisions/decisionSections.ts'
import { isAdrLocked, STATUS_LABEL } from '#renderer/model/decisions/decisionStatus.ts'
import { madrTemplate } from '#renderer/model/decisions/madrTemplate.ts'
import type { Decision, Signer } from '#renderer/model/kinds/decision.ts'
import { personRefKey, type PersonReference } from '#renderer/model/kinds/personReference.ts'
import { renderMarkdown } from '#renderer/records/documents/renderMarkdown.tsx'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'

import { type BodyPart, bodyParts, joinedParts, partName } from '../bodyParts.ts'
import type { DecisionMoves } from '../useDecisionMoves.ts'
import { SectionBoxes } from './SectionBoxes.tsx'
import { SIGNERS_PLACE, SUPERSEDES_PLACE, WritingAside } from './WritingAside.tsx'

/** What is being written. */
export interface Pen {
  /** The decision as it was when the writing began. */
  readonly begun: Decision
  /** It is in no list yet. */
  readonly isNew?: true
  /** The gate item to begin with. */
  readonly at?: AdrGateItem | undefined
}

interface AdrWritingProps {
  readonly pen: Pen
  /** All decisions of the scope, as they stand now. */
  readonly list: readonly Decision[]
  readonly moves: DecisionMoves
  /** Told the decision once it is saved, and nothing when the person leaves it. */
  readonly onDone: (saved?: string) => void
}

/** What a person writes of a decision. Its text goes part by part, so that two people can write in one. */
export interface WrittenDecision {
  readonly title: string
  readonly parts: readonly BodyPart[]
  readonly signers: readonly Signer[]
  readonly proposedBy: PersonReference | undefined
  readonly supersedes: readonly string[]
}

function writtenOf({ title, body, signers, proposedBy, supersedes = [] }: Decision): WrittenDecision {
  return { title, parts: bodyParts(body), signers, proposedBy, supersedes }
}

const ENTRIES = {
  parts: ({ heading }: BodyPart) => heading.trim(),
  signers: ({ name }: Signer) => personRefKey(name),
  supersedes: (id: string) => id,
}

export function AdrWriting({ pen, list, moves, onDone }: AdrWritingProps) {
  const { t } = useStrings()
  const { model, readOnly } = useScopeSession()
  const { begun, isNew = false, at } = pen
  const { draft, changed, round, write, over } = useMergedDraft(writtenOf(begun), ENTRIES)
  const body = joinedParts(draft.parts)
  const partOf = (item: AdrGateItem) =>
    draft.parts.findIndex((part) => adrGateSection(partName(part)) === item)
  const leadsNowhere = (item: AdrGateItem) => partOf(item) < 0 && !(item in PLACES_BESIDE)

  // A part whose heading was taken away can only be written where headings are.
  const [way, setWay] = useState<'sections' | 'source'>(() =>
    at && leadsNowhere(at) ? 'source' : 'sections',
  )
  const [first, setFirst] = useState(() => (at === undefined ? 0 : partOf(at)))
  const places = useRef<HTMLDivElement>(null)
  const unread = model.unread?.decisions ?? []
  const now = list.find(({ id }) => id === begun.id)

  function goTo(item: AdrGateItem) {
    const part = partOf(item)
    if (part >= 0 && way === 'source') {
      setFirst(part)
      setWay('sections')
    } else if (part >= 0) showPlace(places.current?.querySelector(`[data-item="${item}"]`))
    else if (leadsNowhere(item)) setWay('source')
    else showPlace(placeBeside(item))
  }

  function save() {
    if (!changed && !isNew) return onDone()
    const written = (standing: Decision) => {
      const merged = over(writtenOf(standing))
      return merged && { ...merged, title: merged.title.trim(), body: joinedParts(merged.parts) }
    }
    const lands = isNew ? moves.create(begun, written) : moves.write(begun.id, written)
    if (lands) onDone(begun.id)
  }

  function refusal(): string | undefined {
    if (readOnly) return t('shell.readOnlyRefused')
    if (!isNew && !now) return t('command.gone')
    if (now && isAdrLocked(now)) return t('adr.noLongerOpen', { status: t(STATUS_LABEL[now.status]) })
    return draft.title.trim() === '' ? t('adr.titleNeeded') : undefined
  }

  const writeBody = (next: string) => write({ parts: bodyParts(next) })
  return (
    <FocusedWindow
      title={t('adr.writing')}
      number={formatAdrNumber(isNew ? nextAdrNumber([...list, ...unread]) : begun.number)}
      changed={changed || isNew}
      saveRefused={refusal()}
      error={round > 0 ? t('kit.draft.changedMeanwhile') : undefined}
      onSave={save}
      onCancel={() => onDone()}
      data-guide="decision.writing"
      middle={
        <Segmented
          quiet
          label={t('adr.writeHow')}
          value={way}
          onChange={setWay}
          options={[
            { value: 'sections', label: t('adr.writeSections') },
            { value: 'source', label: t('adr.writeSource') },
          ]}
        />
      }
      aside={
        <>
          <WritingAside
            decision={edited(begun, { ...draft, body })}
            list={list}
            write={write}
            onGoTo={goTo}
          />
          {at !== undefined && first < 0 && <BeginBeside item={at} />}
        </>
      }
    >
      <div ref={places} className="adr-write" data-way={way}>
        <TitleField
          required
          label={t('adr.titleField')}
          hint={t('adr.titleField')}
          value={draft.title}
          onChange={(title) => write({ title })}
        />
        {way === 'sections' ? (
          <SectionBoxes
            key={round}
            parts={draft.parts}
            first={first}
            renderPreview={renderMarkdown}
            onChange={writeBody}
          />
        ) : (
          <MarkdownEditor
            variant="pane"
            autoFocus
            attachable
            takesPictures
            label={t('adr.source')}
            value={body}
            onChange={writeBody}
            renderPreview={renderMarkdown}
            template={{ label: t('md.fromTemplate'), text: madrTemplate(t) }}
          />
        )}
      </div>
    </FocusedWindow>
  )
}

const PLACES_BESIDE: { readonly [item in AdrGateItem]?: string } = {
  approved: SIGNERS_PLACE,
  predecessors: SUPERSEDES_PLACE,
}

/** Inside the window, whose content comes only after whoever opens it has been drawn. */
function BeginBeside({ item }: { readonly item: AdrGateItem }) {
  useEffect(() => showPlace(placeBeside(item)), [item])
  return null
}

const placeBeside = (item: AdrGateItem) => document.getElementById(PLACES_BESIDE[item] ?? '')

function showPlace(place: Element | null | undefined) {
  place?.scrollIntoView({ block: 'center' })
  const first = (kind: string) => place?.querySelector<HTMLElement>(kind)
  // The first button may take away what stands there.
  const field = first('textarea, input') ?? first('button')
  field?.focus({ preventScroll: true })
}
