import { useState } from 'react'

import { MarkdownEditor } from '#renderer/lazyParts.ts'
import { observationTemplate } from '#renderer/model/analysis/bodySections.ts'
import { formatObservationNumber } from '#renderer/model/analysis/labels.ts'
import { toneOf } from '#renderer/model/analysis/observationStates.ts'
import { same } from '#renderer/model/lists/sameData.ts'

import { problemText } from '../forms/formWords.ts'
import { type ObservationProblems, observationProblems } from '../forms/observationProblems.ts'
import {
  observationBody,
  type ObservationSection,
  observationSections,
  SECTION_HEADING,
} from '../forms/observationSections.ts'
import { useReader } from '../readers/readerContext.ts'
import { type EditorProps, EditorWindow } from './EditorWindow.tsx'
import { ObservationSaid } from './ObservationSaid.tsx'
import type { EditingOf } from './recordEditing.ts'
import { useRecordDraft } from './useRecordDraft.ts'

interface ObservationEditorProps extends EditorProps {
  readonly editing: EditingOf<'observation'>
}

const SECTION_HINT = {
  saw: 'observation.editSawHint',
  evidence: 'observation.editEvidenceHint',
  affected: 'observation.editAffectedHint',
} as const satisfies Readonly<Record<ObservationSection, string>>

export function ObservationEditor({ editing, ...given }: ObservationEditorProps) {
  const { t, today } = useReader()
  const { record } = editing
  const { draft, changes, write } = useRecordDraft({ ...record, tone: toneOf(record) })
  const lacking = observationProblems({ ...draft, where: draft.where ?? '', by: draft.by }, today)
  // An older record may never have said where: that does not hold back what is written now.
  const problems: ObservationProblems = Object.fromEntries(
    Object.entries(lacking).filter(([field]) => field in changes),
  )
  const [begun] = useState(() => observationSections(record.body))
  const [sections, setSections] = useState(begun)

  function writeSection(section: ObservationSection, text: string) {
    if (!sections) return
    const next = { ...sections, [section]: text }
    setSections(next)
    // Written back as it was, the text keeps its own headings.
    write({ body: same(next, begun) ? record.body : observationBody(next, t) })
  }
  return (
    <EditorWindow
      {...given}
      code={formatObservationNumber(draft.number)}
      record={draft}
      name={t('observation.editingObservation')}
      title={{
        label: t('observation.titleField'),
        hint: t('observation.editTitleHint'),
        problem: problemText('title', problems.title, t),
      }}
      onWrite={write}
      problems={Object.keys(problems).length}
      isChanged={Object.keys(changes).length > 0}
      onSave={() => editing.onSave(changes)}
      template={observationTemplate(t)}
      text={
        sections &&
        (Object.keys(SECTION_HINT) as ObservationSection[]).map((section) => (
          <MarkdownEditor
            key={section}
            variant="flow"
            label={t(SECTION_HEADING[section])}
            helper={t(SECTION_HINT[section])}
            attachable
            takesPictures
            minRows={2}
            value={sections[section]}
            onChange={(text) => writeSection(section, text)}
          />
        ))
      }
      aside={(isReading) => (
        <ObservationSaid draft={draft} problems={problems} isReading={isReading} onChange={write} />
      )}
    />
  )
}
