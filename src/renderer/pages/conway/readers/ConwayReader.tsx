import { useConway } from '../conwayParts.ts'
import { pairId } from '../pairId.ts'
import { ApplicationReader } from './ApplicationReader.tsx'
import { PairReader } from './PairReader.tsx'
import { ToLookAt } from './ToLookAt.tsx'
import { UnitReader } from './UnitReader.tsx'

/** Says beside the map what the person looks at, and what to do about it. */
export function ConwayReader() {
  const { chosen } = useConway()
  switch (chosen.kind) {
    case 'pair':
      return <PairReader key={pairId(chosen.a, chosen.b)} a={chosen.a} b={chosen.b} />
    case 'unit':
      return <UnitReader key={chosen.id} id={chosen.id} />
    case 'application':
      return <ApplicationReader key={chosen.id} id={chosen.id} />
    case 'none':
      return <ToLookAt />
  }
}
