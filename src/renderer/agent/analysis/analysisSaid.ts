import { causeList, observationList } from '#renderer/model/kinds/workingModel.ts'

import { causeLine, experimentLine, observationLine, solutionLine } from '../reads/analysisLines.ts'
import { solutionFacts } from '../reads/solutionFacts.ts'
import type { WriteView } from '../session/toolView.ts'

/** Tells a record as its list does, once a change has landed. */
type Said = (id: string) => (after: WriteView) => object

export const observationSaid: Said =
  (id) =>
  ({ model }) => {
    const [observations, causes] = [observationList(model), causeList(model)]
    const observation = observations.find((each) => each.id === id)
    return observation ? observationLine(observation, { observations, causes }) : { id }
  }

export const causeSaid: Said =
  (id) =>
  ({ model }) => {
    const [observations, causes] = [observationList(model), causeList(model)]
    const cause = causes.find((each) => each.id === id)
    return cause ? causeLine(cause, { observations, causes }) : { id }
  }

export const solutionSaid: Said = (id) => (after) => {
  const facts = solutionFacts(after)
  const solution = facts.solutions.get(id)
  return solution ? solutionLine(solution, facts) : { id }
}

export const experimentSaid: Said = (id) => (after) => {
  const facts = solutionFacts(after)
  const experiment = facts.experiments.find((each) => each.id === id)
  return experiment ? experimentLine(experiment, facts) : { id }
}

export const removedSaid = (id: string, label: string, title: string) => (): object => ({
  id,
  label,
  title,
  removed: true,
})
