import '../principles.css'
import { useState } from 'react'

import { DialogChoices } from '#renderer/kit/dialogs/DialogChoices.tsx'
import { FieldLabel } from '#renderer/kit/fields/FieldLabel.tsx'
import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { TitleField } from '#renderer/kit/fields/TitleField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { MarkdownEditor } from '#renderer/lazyParts.ts'
import type { PrincipleDraft } from '#renderer/model/principles/principleDraft.ts'
import { renderMarkdown } from '#renderer/records/documents/renderMarkdown.tsx'
import { usePrinciples } from '#renderer/records/principles/principlesContext.ts'
import {
  PRINCIPLE_STATUS_WORD,
  REGIME_EFFECT,
  REGIME_WORD,
  STATUS_SENTENCE,
} from '#renderer/records/principles/principleWords.ts'
import { PRINCIPLE_REGIMES, PRINCIPLE_STATUSES } from '#shared/vocabulary.ts'

import { AspectList } from './AspectList.tsx'
import { GroupPicker } from './GroupPicker.tsx'

interface DraftFieldsProps {
  readonly draft: PrincipleDraft
  /** Of the principle; a new one has none yet. */
  readonly number: number | undefined
  readonly onChange: (patch: Partial<PrincipleDraft>) => void
}

export function DraftFields({ draft, number, onChange }: DraftFieldsProps) {
  const { t } = useStrings()
  const { here, makeId, own } = usePrinciples()
  const { title, statement, regime, status, question, rationale, implications, keywords } = draft
  const [unfolds] = useState(() => [rationale, implications, keywords].some((text) => text.trim() !== ''))
  return (
    <div className="principles-write">
      <TitleField
        autoFocus
        required
        label={t('principles.titleField')}
        hint={t('principles.titleField')}
        value={title}
        onChange={(next) => onChange({ title: next })}
      />
      <MarkdownEditor
        required
        minRows={2}
        label={t('principles.statementField')}
        helper={t('principles.statementHelp')}
        value={statement}
        onChange={(next) => onChange({ statement: next })}
        renderPreview={renderMarkdown}
      />
      <div>
        <FieldLabel>{t('principles.regimeField')}</FieldLabel>
        <DialogChoices
          label={t('principles.regimeField')}
          value={regime}
          options={PRINCIPLE_REGIMES.map((value) => ({
            value,
            label: t(REGIME_WORD[value]),
            effect: t(REGIME_EFFECT[value]),
          }))}
          onChange={(next) => onChange({ regime: next })}
        />
      </div>
      <div>
        <FieldLabel>{t('principles.statusField')}</FieldLabel>
        <DialogChoices
          label={t('principles.statusField')}
          value={status}
          options={PRINCIPLE_STATUSES.map((value) => ({
            value,
            label: t(PRINCIPLE_STATUS_WORD[value]),
            effect: t(STATUS_SENTENCE[value]),
          }))}
          onChange={(next) => onChange({ status: next })}
        />
      </div>
      {status === 'candidate' && (
        <TextField
          label={t('principles.questionField')}
          hint={t('principles.questionHelp')}
          value={question}
          onChange={(next) => onChange({ question: next })}
        />
      )}
      <GroupPicker groups={own(here).groups} draft={draft} onChange={onChange} />
      <AspectList makeId={makeId} number={number} draft={draft} onChange={onChange} />
      <details open={unfolds}>
        <summary>{t('principles.folded')}</summary>
        <MarkdownEditor
          minRows={2}
          label={t('principles.rationale')}
          value={rationale}
          onChange={(next) => onChange({ rationale: next })}
          renderPreview={renderMarkdown}
        />
        <MarkdownEditor
          minRows={2}
          label={t('principles.implications')}
          value={implications}
          onChange={(next) => onChange({ implications: next })}
          renderPreview={renderMarkdown}
        />
        <TextField
          label={t('principles.keywords')}
          hint={t('principles.keywordsHelp')}
          value={keywords}
          onChange={(next) => onChange({ keywords: next })}
        />
      </details>
    </div>
  )
}
