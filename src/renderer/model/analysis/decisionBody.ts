import type { Translate } from '#shared/words/interpolate.ts'

import type { Observation } from '../kinds/observation.ts'
import type { Solution, SolutionSize } from '../kinds/solution.ts'
import {
  causeLabel,
  formatExperimentNumber,
  formatObservationNumber,
  formatSolutionNumber,
} from './labels.ts'
import type { Analysis } from './observations.ts'
import { experimentsFor } from './solutionGate.ts'
import { underneath } from './solutionResults.ts'
import { alternatives, type SolutionWork } from './solutions.ts'

const SIZE_WORD: { readonly [size in SolutionSize]: string } = {
  small: 'solution.sizeSmall',
  medium: 'solution.sizeMedium',
  large: 'solution.sizeLarge',
}

/** What a scope says around a solution. */
export interface DecisionContext extends SolutionWork, Pick<Analysis, 'causes'> {
  readonly observations?: readonly Observation[] | undefined
}

/** Drafts the text of the decision about a solution, so that most of what its gate asks is answered already. */
export function decisionBody(solution: Solution, context: DecisionContext, t: Translate): string {
  const { benefit, cost } = solution
  const label = formatSolutionNumber(solution.number)
  const option = `${label} ${solution.title}`
  const sized = (key: string, size: SolutionSize) => t(key, { size: t(SIZE_WORD[size]).toLowerCase() })

  const causes = solution.addresses.flatMap(({ id }) => {
    const cause = context.causes.find((each) => each.id === id)
    return cause ? [`${causeLabel(cause)} ${cause.title}`] : []
  })
  const drivers = [
    ...causes,
    ...(benefit ? [sized('solution.decisionDriverBenefit', benefit)] : []),
    ...(cost ? [sized('solution.decisionDriverCost', cost)] : []),
  ]
  const others = alternatives(solution, context.solutions).map((other) => alternativeLine(other, t))

  return [
    section('##', t('adr.tplContext'), [
      option,
      '',
      t('solution.decisionAddresses'),
      '',
      ...bullets(causes, '…'),
    ]),
    section('##', t('adr.tplDrivers'), bullets(drivers, t('adr.tplDriver'))),
    section('##', t('adr.tplOptions'), [
      ...bullets([option], ''),
      ...bullets(others, t('solution.decisionLeaveAsIs')),
    ]),
    section('##', t('adr.tplOutcome'), [
      t('solution.decisionChosen', { option, because: becauseOf(solution, context, t) }),
    ]),
    section('###', t('adr.tplConsequences'), [
      `* ${benefit ? sized('solution.decisionGood', benefit) : t('adr.tplGood')}`,
      `* ${cost ? sized('solution.decisionBad', cost) : t('adr.tplBad')}`,
    ]),
    section('###', t('adr.tplConfirmation'), [measureOf(solution, context, t)]),
    section('##', t('adr.tplMore'), [t('solution.decisionMore', { label })]),
  ].join('\n')
}

function section(marks: string, heading: string, lines: readonly string[]): string {
  return `${marks} ${heading}\n\n${lines.join('\n')}\n`
}

function bullets(texts: readonly string[], whenNone: string): string[] {
  return (texts.length > 0 ? texts : [whenNone]).map((text) => `* ${text}`)
}

function alternativeLine({ number, title, state, dropNote }: Solution, t: Translate): string {
  const name = `${formatSolutionNumber(number)} ${title}`
  const isTold = state === 'dropped' && dropNote !== undefined && dropNote.trim() !== ''
  return isTold ? `${name} (${t('solution.decisionDropped', { note: dropNote })})` : name
}

function becauseOf(solution: Solution, { experiments }: DecisionContext, t: Translate): string {
  const [latest] = experimentsFor(solution, experiments)
    .filter(({ outcome }) => outcome === 'confirmed')
    .toSorted((one, other) => other.number - one.number)
  if (latest) {
    const experiment = `${formatExperimentNumber(latest.number)} ${latest.title}`
    const result = latest.result?.trim()
    return result
      ? t('solution.decisionBecauseConfirmed', { experiment, result })
      : t('solution.decisionBecauseConfirmedBare', { experiment })
  }
  const reason = solution.waived?.trim()
  return reason ? t('solution.decisionBecauseWaived', { reason }) : '…'
}

/** By what people will see whether it worked: the observations of this scope that lie under the solution. */
function measureOf(solution: Solution, context: DecisionContext, t: Translate): string {
  const { causes, observations = [] } = context
  const under = underneath(solution, { observations, causes }).filter(({ scope }) => scope === undefined)
  const seen = observations
    .filter(({ id }) => under.some((target) => target.id === id))
    .toSorted((one, other) => one.number - other.number)
  return seen.length > 0
    ? t('solution.decisionConfirmation', {
        observations: seen.map(({ number }) => formatObservationNumber(number)).join(', '),
      })
    : t('solution.decisionConfirmationBare')
}
