import {
  causeLabel,
  formatExperimentNumber,
  formatObservationNumber,
  formatSolutionNumber,
} from '#renderer/model/analysis/labels.ts'
import { formatAdrNumber } from '#renderer/model/decisions/decisions.ts'
import { documentsUsing } from '#renderer/model/documents/imagesUsedIn.ts'
import {
  causeList,
  decisionList,
  experimentList,
  type Model,
  observationList,
  solutionList,
  transitionList,
} from '#renderer/model/kinds/workingModel.ts'
import { transitionLabel } from '#renderer/model/plans/planStatus.ts'

/** The labels of the texts of a scope that show a picture. */
export function pictureUsers(name: string, model: Model): readonly string[] {
  const records = [
    ...decisionList(model).map((each) => ({ ...each, label: formatAdrNumber(each.number) })),
    ...transitionList(model).map((each) => ({ ...each, label: transitionLabel(each) })),
    ...observationList(model).map((each) => ({ ...each, label: formatObservationNumber(each.number) })),
    ...causeList(model).map((each) => ({ ...each, label: causeLabel(each) })),
    ...solutionList(model).map((each) => ({ ...each, label: formatSolutionNumber(each.number) })),
    ...experimentList(model).map((each) => ({ ...each, label: formatExperimentNumber(each.number) })),
  ]
  return documentsUsing(name, [
    ...Array.from(model.elements.values(), ({ name: label, description }) => ({ label, text: description })),
    ...records.map(({ label, title, body }) => ({ label: `${label} ${title}`, text: body })),
  ])
}
