/*
 * Holds the translation keys for what the screens say of solutions: phase, size, experiment
 * outcome, the items of the gate and the open questions. Each table is checked against a type of
 * the model, so a value that is added or renamed there stops the type check until the table
 * follows.
 */
import type { GateItem } from '#renderer/model/analysis/solutionGate.ts'
import type { SolutionQuestion, solutionPhase } from '#renderer/model/analysis/solutionResults.ts'
import type { ExperimentOutcome } from '#renderer/model/kinds/experiment.ts'
import type { SolutionSize } from '#renderer/model/kinds/solution.ts'

/**
 * Keyed by what solutionPhase can return, so a new result of that function asks for a label here.
 */
export const PHASE_LABEL = {
  idea: 'solution.phaseIdea',
  shaped: 'solution.phaseShaped',
  testing: 'solution.phaseTesting',
  proven: 'solution.phaseProven',
  adopted: 'solution.phaseAdopted',
  implemented: 'solution.phaseImplemented',
  dropped: 'solution.phaseDropped',
} as const satisfies Readonly<Record<ReturnType<typeof solutionPhase>, string>>

export const SIZE_LABEL = {
  small: 'solution.sizeSmall',
  medium: 'solution.sizeMedium',
  large: 'solution.sizeLarge',
} as const satisfies Readonly<Record<SolutionSize, string>>

/** Of an experiment. */
export const OUTCOME_LABEL = {
  planned: 'solution.outcomePlanned',
  running: 'solution.outcomeRunning',
  confirmed: 'solution.outcomeConfirmed',
  refuted: 'solution.outcomeRefuted',
  inconclusive: 'solution.outcomeInconclusive',
} as const satisfies Readonly<Record<ExperimentOutcome, string>>

/** What has to hold before a solution goes on, in the order in which it is asked. */
export const GATE_LABEL = {
  addresses: 'solution.gateAddresses',
  benefit: 'solution.gateBenefit',
  cost: 'solution.gateCost',
  validatedWith: 'solution.gateValidatedWith',
  triedBefore: 'solution.gateTriedBefore',
  whyNow: 'solution.gateWhyNow',
  experimentPlanned: 'solution.gateExperimentPlanned',
  experimentConfirmed: 'solution.gateExperimentConfirmed',
  decisionAccepted: 'solution.gateDecisionAccepted',
} as const satisfies Readonly<Record<GateItem, string>>

/**
 * Covers the same items as GATE_LABEL, so a new item needs an entry in both. The keys are built
 * differently: the benefit is labelled by solution.gateBenefit and explained by
 * solution.gateHint.benefit.
 */
export const GATE_HINT = {
  addresses: 'solution.gateHint.addresses',
  benefit: 'solution.gateHint.benefit',
  cost: 'solution.gateHint.cost',
  validatedWith: 'solution.gateHint.validatedWith',
  triedBefore: 'solution.gateHint.triedBefore',
  whyNow: 'solution.gateHint.whyNow',
  experimentPlanned: 'solution.gateHint.experimentPlanned',
  experimentConfirmed: 'solution.gateHint.experimentConfirmed',
  decisionAccepted: 'solution.gateHint.decisionAccepted',
} as const satisfies Readonly<Record<GateItem, string>>

/**
 * Typed by SolutionQuestion from the solution results, not by a field of the stored solution.
 */
export const QUESTION_LABEL = {
  proofWithdrawn: 'solution.questionProofWithdrawn',
  worksAround: 'solution.questionWorksAround',
  addsOnly: 'solution.questionAddsOnly',
  adoptedUnplanned: 'solution.questionAdoptedUnplanned',
} as const satisfies Readonly<Record<SolutionQuestion, string>>
