import { BandStack } from '#renderer/kit/pages/Band.tsx'
import type { ScreenFacts } from '#renderer/shell/frame/screenFacts.ts'
import { readFinding } from '#shared/places/place.ts'

import type { FrameParts } from '../frameParts.ts'
import { useAgentBand } from './useAgentBand.tsx'
import { useVisitBand } from './useVisitBand.tsx'

interface FrameBandsProps {
  readonly parts: FrameParts
  readonly facts: ScreenFacts | undefined
}

/** The strip under the bars, for what holds over the work for a while. */
export function FrameBands({ parts, facts }: FrameBandsProps) {
  const agent = useAgentBand(parts, facts)
  const visit = useVisitBand(parts)
  const bands = [
    ...(agent ? [agent] : []),
    ...(visit ? [visit] : []),
    ...(parts.props.provider.frame?.bands?.() ?? []),
    ...(facts?.bands ?? []),
  ]

  const { finding } = parts.frame.get().place
  const walk = finding === undefined ? undefined : readFinding(finding)
  const { FindingBands } = parts.screens
  if (!walk || !FindingBands) return <BandStack bands={bands} />
  return <FindingBands walk={walk} frame={parts.frame} parts={parts} others={bands} />
}
