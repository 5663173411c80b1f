import type { ConwayFinding } from '#renderer/model/organisation/conwayMap.ts'
import { MarkAsIntended } from '#renderer/records/findings/MarkAsIntended.tsx'
import { useCheckMarking } from '#renderer/records/findings/useCheckMarking.ts'

import { checkedOf } from '../useConwayReading.ts'

interface MarkPairProps {
  readonly findings: readonly ConwayFinding[]
  /** What the pair is called. */
  readonly name: string
}

/** Accepts all that a pair of units asks, where the person may mark every part of it. */
export function MarkPair({ findings, name }: MarkPairProps) {
  const marking = useCheckMarking()
  const found = findings.map(checkedOf)
  if (found.length === 0 || found.some((each) => marking.markableIn(each) === undefined)) return null
  return (
    <MarkAsIntended
      label="conway.fine"
      size="normal"
      variant="plain"
      sentence={name}
      onMark={async (reason) => (await marking.markAll(found, reason)).length > 0}
    />
  )
}
