import { BandStack } from '#renderer/kit/pages/Band.tsx'
import { useFrame, useFrameStore, usePlace } from '#renderer/shell/frame/usePlace.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'
import { readFinding } from '#shared/places/place.ts'

import { useFrameScreens } from '../frameScreens.ts'
import { useAgentBand } from './useAgentBand.tsx'
import { useVisitBand } from './useVisitBand.tsx'

/** The strip under the bars, for what holds over the work for a while. */
export function FrameBands() {
  const facts = useFrame(useFrameStore(), 'screen')
  const { kind } = useShell()
  const { FindingBands } = useFrameScreens()
  const agent = useAgentBand(facts)
  const visit = useVisitBand()
  const bands = [
    ...(agent ? [agent] : []),
    ...(visit ? [visit] : []),
    ...(kind.frame?.bands?.() ?? []),
    ...(facts?.bands ?? []),
  ]

  const walk = useWalk()
  if (!walk) return <BandStack bands={bands} />
  return <FindingBands walk={walk} others={bands} />
}

/** The strip's band of the finding that the person has gone to, by itself. */
export function WalkedBand() {
  const { FindingBands } = useFrameScreens()
  const walk = useWalk()
  return walk && <FindingBands walk={walk} others={[]} />
}

function useWalk() {
  const { finding } = usePlace()
  return finding === undefined ? undefined : readFinding(finding)
}
