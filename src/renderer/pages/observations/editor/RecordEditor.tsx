import { useState } from 'react'

import { causeRights } from '../readers/cause/causeBar.ts'
import { observationRights } from '../readers/observation/observationBar.ts'
import { type ReaderContext, useReader } from '../readers/readerContext.ts'
import { type HeldRecord, resolveSelected } from '../readers/selectedRecord.ts'
import { CauseEditor } from './CauseEditor.tsx'
import { ExperimentEditor } from './ExperimentEditor.tsx'
import { ObservationEditor } from './ObservationEditor.tsx'
import { editingOf } from './recordEditing.ts'
import { SolutionEditor } from './SolutionEditor.tsx'

interface RecordEditorProps {
  /** The key of a record of the open scope. */
  readonly editing: string
  readonly onClose: () => void
}

/** Writes a record as it was when the editor opened. What others change meanwhile stays, field by field. */
export function RecordEditor({ editing, onClose }: RecordEditorProps) {
  const reader = useReader()
  const { work, commit } = reader
  const held = resolveSelected(editing, work, [])
  const [begun] = useState(held && editingOf(held, commit))
  const given = { isGone: !held || !mayWrite(held, reader), onClose }
  switch (begun?.kind) {
    case 'cause':
      return <CauseEditor {...given} editing={begun} />
    case 'experiment':
      return <ExperimentEditor {...given} editing={begun} />
    case 'observation':
      return <ObservationEditor {...given} editing={begun} />
    case 'solution':
      return <SolutionEditor {...given} editing={begun} />
    case undefined:
      return null
  }
}

/** Others may have merged, moved or archived it since the writing began. */
function mayWrite(held: HeldRecord, reader: ReaderContext): boolean {
  switch (held.kind) {
    case 'cause':
      return causeRights(held, reader).own
    case 'observation':
      return observationRights(held, reader).own
    default:
      return !reader.readOnly
  }
}
