import { useState } from 'react'

import { useReader } from '../readers/readerContext.ts'
import { resolveSelected } from '../readers/selectedRecord.ts'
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
  const { work, readOnly, commit } = useReader()
  const held = resolveSelected(editing, work, [])
  const [begun] = useState(held && editingOf(held, commit))
  const given = { isGone: readOnly || !held, onClose }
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
