/*
 * Turns a line of the map back into the link between two records, so that a menu can change it.
 * The kind of the edge and the nodes at its ends decide which of three links it is: explains,
 * addresses or tests.
 */
import type { PictureTarget } from '../picture/AnalysisPicture.tsx'
import type { SolutionEdge, SolutionNode } from './solutionGraph.ts'

/** The link that a line stands for, which can be changed; that a direction became a change is no link. */
export function linkTarget(
  { kind, strength }: SolutionEdge,
  from: SolutionNode,
  to: SolutionNode,
): PictureTarget | undefined {
  const solution = solutionIn(from) ?? solutionIn(to)
  if (kind === 'explains' && to.kind === 'cause') {
    // Lines run from what is explained to the cause that explains it, so `id` is the explained end
    // and `causeId` the other.
    if (from.kind === 'cause') return { kind, causeId: to.cause.id, id: from.cause.id, strength }
    if (from.kind !== 'observation') return undefined
    const { observation, scope } = from
    return {
      kind,
      causeId: to.cause.id,
      id: observation.id,
      ...(scope !== undefined && { scope }),
      strength,
    }
  }
  if (!solution) return undefined
  if (kind === 'addresses' && from.kind === 'cause') {
    return { kind, causeId: from.cause.id, solutionId: solution.id, strength }
  }
  // The experiment ends a `tests` line but begins a `proves` line, so both ends are searched, and
  // both lines lead to the same link. A `became` line has no experiment at either end and comes
  // out as undefined.
  const experiment = [from, to].find((node) => node.kind === 'experiment')?.experiment
  return experiment && { kind: 'tests', experimentId: experiment.id, solutionId: solution.id, strength }
}

const solutionIn = (node: SolutionNode) =>
  node.kind === 'solution' || node.kind === 'trail' ? node.solution : undefined
