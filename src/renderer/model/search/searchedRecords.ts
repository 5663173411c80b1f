import {
  causeLabel,
  formatExperimentNumber,
  formatObservationNumber,
  formatSolutionNumber,
} from '../analysis/labels.ts'
import { isArchived, isMerged, isMoved, mergedInto } from '../analysis/observationStates.ts'
import { formatAdrNumber } from '../decisions/decisions.ts'
import { drawingProse } from '../drawings/drawingProse.ts'
import { isPicked, type PersonReference } from '../kinds/personReference.ts'
import { type RecordListName, type Records } from '../kinds/recordLists.ts'
import type { RecordReference } from '../kinds/recordReference.ts'
import { transitionLabel } from '../plans/planStatus.ts'
import { formatPrincipleNumber } from '../principles/aspects.ts'
import { isStanding } from '../principles/principleRefusal.ts'

/** In the order in which what was found is told. */
export const SEARCH_KINDS = [
  'element',
  'documentation',
  'view',
  'relation',
  'decision',
  'plan',
  'milestone',
  'observation',
  'cause',
  'solution',
  'experiment',
  'unitType',
  'role',
  'responsibility',
  'comment',
  'principle',
  'person',
] as const

export type SearchKind = (typeof SEARCH_KINDS)[number]

/** Several scopes may hold the same of these, and it is found once. */
export const TREE_WIDE_KINDS: ReadonlySet<SearchKind> = new Set(['documentation', 'element'])

/** What a record gives to be found by, and what is told of it then. */
export interface DescribedRecord {
  readonly id: string
  /** Empty where a record has none; it is then known by what it is about. */
  readonly title: string
  /** The number that people call it by. */
  readonly label?: string | undefined
  readonly fields?: readonly (string | undefined)[] | undefined
  /** Markdown, of which a piece is quoted. */
  readonly prose?: string | undefined
  readonly status?: string | undefined
  /** What kind of its kind it is. */
  readonly variant?: string | undefined
  readonly detail?: string | undefined
  /** The elements it is about, its subject first. */
  readonly about?: readonly string[] | undefined
  readonly people?: readonly (PersonReference | undefined)[] | undefined
  readonly signed?: readonly PersonReference[] | undefined
  /** What a comment is written on. */
  readonly commentOn?: RecordReference
}

/** One kind of thing that the records of a list are found as. */
export interface Declaration<R> {
  readonly kind: SearchKind
  /** Its other texts are found by another kind. */
  readonly proseOnly?: boolean
  readonly order?: 'name'
  /** Nothing for a record that is not searched. */
  describe(record: R): DescribedRecord | readonly DescribedRecord[] | undefined
}

type SearchedLists = { readonly [L in RecordListName]?: readonly Declaration<Records[L]>[] }

const named = ({ id, name }: { readonly id: string; readonly name: string }) => ({ id, title: name })

/** What of each list is searched, in the order in which it is read. */
export const SEARCHED_RECORDS: SearchedLists = {
  elements: [
    {
      kind: 'element',
      order: 'name',
      describe: (element) => ({
        ...named(element),
        fields: [
          element.category,
          element.vendor,
          element.technology,
          written(element.owner),
          ...Object.values(element.aspects ?? {}).map(({ note }) => note),
          ...(element.capabilities ?? []).map(({ text }) => text),
          ...(element.contexts ?? []).flatMap(({ name, description }) => [name, description]),
          ...(element.sbbs ?? []).flatMap(({ name, supplier }) => [name, supplier]),
        ],
        variant: element.kind,
        people: [element.owner],
      }),
    },
    {
      kind: 'documentation',
      order: 'name',
      proseOnly: true,
      describe: (element) =>
        element.description?.trim()
          ? { ...named(element), prose: element.description, variant: element.kind }
          : undefined,
    },
  ],
  relations: [
    {
      kind: 'relation',
      describe: ({ id, label = '', protocol, technology, type, sourceId, targetId }) => ({
        id,
        title: label,
        fields: [protocol, technology],
        variant: type,
        about: [sourceId, targetId],
      }),
    },
  ],
  diagrams: [
    {
      kind: 'view',
      order: 'name',
      describe: (view) => ({
        ...named(view),
        fields: [
          ...(view.groups ?? []).map(({ name }) => name),
          ...(view.poster?.items ?? []).map(({ text }) => text),
          view.poster?.foot,
        ],
        prose: view.drawing && drawingProse(view.drawing.xml),
        variant: view.kind,
      }),
    },
  ],
  decisions: [
    {
      kind: 'decision',
      describe: ({
        id,
        number,
        title,
        status,
        body,
        subjectId,
        reason,
        proposedBy,
        proposedAs,
        signers,
      }) => ({
        id,
        title,
        label: formatAdrNumber(number),
        fields: [
          reason,
          proposedAs,
          written(proposedBy),
          ...signers.flatMap(({ name, role, signedAs }) => [written(name), role, signedAs]),
        ],
        prose: body,
        status,
        about: subjectId === undefined ? [] : [subjectId],
        people: [proposedBy],
        signed: signers.map(({ name }) => name),
      }),
    },
  ],
  transitions: [
    {
      kind: 'plan',
      describe: (plan) => ({
        id: plan.id,
        title: plan.title,
        label: transitionLabel(plan),
        fields: [written(plan.owner)],
        prose: plan.body,
        status: plan.status,
        about: plan.elements.map(({ elementId }) => elementId),
        people: [plan.owner],
      }),
    },
    {
      kind: 'milestone',
      describe: (plan) =>
        plan.milestones.map(({ name, date }) => ({
          id: plan.id,
          title: name,
          label: transitionLabel(plan),
          detail: date || undefined,
        })),
    },
  ],
  observations: [
    {
      kind: 'observation',
      describe(observation) {
        if (isMerged(observation) || isMoved(observation)) return undefined
        const { id, number, title, where, by, recordedBy, impact, about, body } = observation
        return {
          id,
          title,
          label: formatObservationNumber(number),
          fields: [where, written(by), recordedBy?.name],
          prose: body,
          status: isArchived(observation) ? 'archived' : impact,
          about,
          people: [by, recordedBy?.person === undefined ? undefined : { person: recordedBy.person }],
        }
      },
    },
  ],
  causes: [
    {
      kind: 'cause',
      describe: (cause) =>
        mergedInto(cause.history)
          ? undefined
          : {
              id: cause.id,
              title: cause.title,
              label: causeLabel(cause),
              prose: cause.body,
              status: cause.state,
            },
    },
  ],
  solutions: [
    {
      kind: 'solution',
      describe: (solution) => ({
        id: solution.id,
        title: solution.title,
        label: formatSolutionNumber(solution.number),
        fields: [
          solution.whyNow,
          solution.waived,
          solution.dropNote,
          ...solution.validatedWith,
          ...solution.attempts.flatMap(({ what, why }) => [what, why]),
        ],
        prose: solution.body,
        status: solution.state,
      }),
    },
  ],
  experiments: [
    {
      kind: 'experiment',
      describe: ({ id, number, title, hypothesis, measure, where, result, by, outcome, body }) => ({
        id,
        title,
        label: formatExperimentNumber(number),
        fields: [hypothesis, measure, where, result, written(by)],
        prose: body,
        status: outcome,
        people: [by],
      }),
    },
  ],
  unitTypes: [
    { kind: 'unitType', order: 'name', describe: (type) => ({ ...named(type), prose: type.purpose }) },
  ],
  roles: [
    {
      kind: 'role',
      order: 'name',
      describe: (role) => ({
        ...named(role),
        fields: [role.short, role.purpose],
        prose: role.description,
      }),
    },
  ],
  responsibilities: [
    {
      kind: 'responsibility',
      order: 'name',
      describe: (responsibility) => ({
        ...named(responsibility),
        fields: [responsibility.group],
        prose: responsibility.description,
      }),
    },
  ],
  comments: [
    {
      kind: 'comment',
      proseOnly: true,
      describe: ({ id, about, by, body, removed }) =>
        removed
          ? undefined
          : {
              id,
              title: '',
              prose: body,
              about: about.kind === 'element' ? [about.id] : [],
              commentOn: about,
              people: [by],
            },
    },
  ],
  principles: [
    {
      kind: 'principle',
      describe: (principle) =>
        isStanding(principle)
          ? {
              id: principle.id,
              title: principle.title,
              label: formatPrincipleNumber(principle.number),
              fields: [
                ...(principle.keywords ?? []),
                principle.question,
                ...principle.aspects.flatMap(({ text, signal, steering }) => [text, signal, steering]),
              ],
              prose: [principle.statement, principle.rationale, principle.implications]
                .filter(Boolean)
                .join('\n\n'),
              status: principle.status,
            }
          : undefined,
    },
  ],
}

/** A name that stands in the record itself; people of the register are found by what is shown of them. */
function written(person: PersonReference | undefined): string | undefined {
  return isPicked(person) ? undefined : person
}
