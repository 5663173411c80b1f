import { type ReactNode, useState } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { MarkdownEditor } from '#renderer/lazyParts.ts'
import { adrGateSection } from '#renderer/model/decisions/decisionSections.ts'

import {
  type BodyPart,
  isSubPart,
  isUnwritten,
  joinedParts,
  partName,
  partText,
  withText,
} from '../bodyParts.ts'

interface SectionBoxesProps {
  /** Read once: the boxes stay while a heading is typed in one of them. */
  readonly parts: readonly BodyPart[]
  /** The box that has the cursor. */
  readonly first: number
  readonly renderPreview: (markdown: string) => ReactNode
  readonly onChange: (body: string) => void
}

/** Writes a decision's text in one box for each of its sections. */
export function SectionBoxes({ parts, first, renderPreview, onChange }: SectionBoxesProps) {
  const { t } = useStrings()
  const [begun] = useState(() =>
    parts.map((part) => ({ part, text: isUnwritten(part) ? '' : partText(part) })),
  )
  const [texts, setTexts] = useState(() => begun.map(({ text }) => text))

  function write(at: number, written: string) {
    const next = texts.with(at, written)
    setTexts(next)
    // What nobody wrote in stays to the letter, the words of the template with it.
    const kept = begun.map(({ part, text }, index) =>
      next[index] === text ? part : withText(part, next[index] ?? '', index === begun.length - 1),
    )
    onChange(joinedParts(kept))
  }

  return begun.map(({ part }, at) => (
    <div
      key={at}
      className="adr-box"
      data-item={adrGateSection(partName(part))}
      data-deep={isSubPart(part) || undefined}
    >
      <MarkdownEditor
        label={partName(part) || t('adr.sectionBefore')}
        placeholder={t('adr.notWritten')}
        minRows={3}
        autoFocus={at === first}
        attachable
        takesPictures
        value={texts[at] ?? ''}
        onChange={(written) => write(at, written)}
        renderPreview={renderPreview}
      />
    </div>
  ))
}
