/*
 * Chooses the reader for the record that is picked. The id alone is kept as the pick, so the
 * record is looked up again on each render and shows the present state of the model.
 */
import { useScopeSession } from '#renderer/session/useScopeSession.ts'

import { useRoadmap } from '../roadmapContext.ts'
import { pickedRecord } from '../roadmapFacts.ts'
import { ConnectionReader } from './ConnectionReader.tsx'
import { ElementReader } from './ElementReader.tsx'
import { InitiativeReader } from './InitiativeReader.tsx'
import { PlanReader } from './PlanReader.tsx'

/** Reads the picked record beside the rows. */
export function RecordReader() {
  const { model } = useScopeSession()
  const roadmap = useRoadmap()
  const { picked } = roadmap
  // An id is tried as a plan, an element, a connection and then an initiative; the first match
  // wins.
  const record = picked === undefined ? undefined : pickedRecord(roadmap, model.relations, picked)
  switch (record?.kind) {
    case 'plan':
      return <PlanReader {...record.track} />
    case 'element':
      return <ElementReader element={record.element} below={record.below} />
    case 'connection':
      return <ConnectionReader relation={record.relation} />
    case 'initiative':
      return <InitiativeReader initiative={record.initiative} />
    // Reached when nothing is picked, and also when the picked id no longer leads to a record.
    case undefined:
      return null
  }
}
