import type { Transition } from '#renderer/model/kinds/transition.ts'
import type { Port } from '#renderer/model/plans/interfacePorts.ts'

import type { ConnectionTrack } from './roadmapOf.ts'

interface PlanConnections {
  readonly plan: Transition
  /** The lines that it ends, and those that it starts in their place. */
  readonly ending: readonly ConnectionTrack[]
  readonly starting: readonly ConnectionTrack[]
}

export interface ConnectionGroups {
  readonly byPlan: readonly PlanConnections[]
  readonly inNoPlan: readonly ConnectionTrack[]
}

/** A plan with the interfaces that it moves. */
interface PlanPorts {
  readonly plan: Transition
  readonly ports: readonly Port[]
}

/** Connections by the plan that moves them; one that several plans move belongs to the first. */
export function connectionGroups(
  plans: readonly PlanPorts[],
  tracks: readonly ConnectionTrack[],
): ConnectionGroups {
  const left = new Map(tracks.map((track) => [track.relation.id, track]))
  const claim = (id: string | undefined) => {
    const track = id === undefined ? undefined : left.get(id)
    if (track) left.delete(track.relation.id)
    return track ? [track] : []
  }
  const byPlan = plans.flatMap(({ plan, ports }): PlanConnections[] => {
    const claimed = ports.map(({ from, to }) => ({
      ending: claim(from.id),
      starting: claim(to?.id),
    }))
    const ending = claimed.flatMap((each) => each.ending)
    const starting = claimed.flatMap((each) => each.starting)
    return ending.length + starting.length > 0 ? [{ plan, ending, starting }] : []
  })
  return { byPlan, inNoPlan: [...left.values()] }
}
