import { CauseReader } from './cause/CauseReader.tsx'
import { ExperimentReader } from './experiment/ExperimentReader.tsx'
import { ObservationReader } from './observation/ObservationReader.tsx'
import { type HeldOf, type HeldRecord, keyOf } from './selectedRecord.ts'
import { SolutionReader } from './solution/SolutionReader.tsx'

export interface ReaderProps<Kind extends HeldRecord['kind']> {
  readonly held: HeldOf<Kind>
  /** A preview over the list leaves out what people say about the record, and what became of it. */
  readonly part: 'full' | 'preview'
}

/** Reads a record, afresh for each. */
export function RecordBody({ held, part }: { readonly held: HeldRecord; readonly part: 'full' | 'preview' }) {
  const key = keyOf(held)
  switch (held.kind) {
    case 'cause':
      return <CauseReader key={key} held={held} part={part} />
    case 'experiment':
      return <ExperimentReader key={key} held={held} part={part} />
    case 'observation':
      return <ObservationReader key={key} held={held} part={part} />
    case 'solution':
      return <SolutionReader key={key} held={held} part={part} />
  }
}
