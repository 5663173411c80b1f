/*
 * Writes a scope as Markdown: a heading, then a table each for elements by kind, connections,
 * diagrams, plans and decisions. Each table is a set of columns, where a heading maps to a
 * function that reads one value from a row. The table function walks rows and columns, and cell
 * makes a value fit on one line. Names are looked up through the view and people through the
 * register, if there is one.
 */
import { formatAdrNumber } from '#renderer/model/decisions/decisions.ts'
import type { Decision } from '#renderer/model/kinds/decision.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import { ELEMENT_KINDS } from '#renderer/model/kinds/elementKinds.ts'
import { DATED_PHASES } from '#renderer/model/kinds/lifecycle.ts'
import { isPicked, type PersonReference } from '#renderer/model/kinds/personReference.ts'
import type { Transition } from '#renderer/model/kinds/transition.ts'
import { decisionList, storedForm, transitionList } from '#renderer/model/kinds/workingModel.ts'
import { elementsWithRole } from '#renderer/model/plans/planElements.ts'
import { transitionLabel } from '#renderer/model/plans/planStatus.ts'

import type { AgentRegister } from '../people/agentRegister.ts'
import type { ReadView } from '../session/toolView.ts'
import { decisionReach, namedIn } from './recordLines.ts'

/**
 * The keys are the headings, and the order in which they are written is the order of the columns.
 * An undefined value becomes an empty cell.
 */
type Columns<Row> = { readonly [heading: string]: (row: Row) => string | number | undefined }

/** A whole scope as one document, the same for the same scope. */
export function exportMarkdown(view: ReadView, register: AgentRegister | undefined): string {
  const { scope, model, ancestorDecisions } = view
  const { elements, relations, diagrams } = storedForm(model)
  // An undefined id stays undefined and so leaves its cell empty, without a lookup.
  const nameOf = (id: string | undefined) => (id === undefined ? undefined : namedIn(view)(id).name)
  // The id always follows the name, as names may repeat. An id that no scope knows stands in for
  // its own name: gone (gone).
  const end = (id: string) => `${nameOf(id) ?? id} (${id})`

  // Without a register a picked person is shown by id, and an owner that was not picked is shown
  // as written. With one, the register alone decides what may be said.
  function personWords(person: PersonReference | undefined): string | undefined {
    if (person === undefined || !register) return isPicked(person) ? person.person : person
    return register.words(person)
  }

  const elementColumns: Columns<Element> = {
    id: ({ id }) => id,
    name: ({ name }) => name,
    lifecycle: ({ lifecycle }) => lifecycle,
    // The phases set the order, not the record: retired 2030-01-01 stored before live 2020-01-01
    // still reads live first. Phases without a date are skipped.
    dates: ({ lifecycleDates = {} }) =>
      DATED_PHASES.flatMap((phase) =>
        lifecycleDates[phase] ? `${phase} ${lifecycleDates[phase]}` : [],
      ).join(', '),
    successor: ({ successorId }) => successorId,
    // For an application a party takes precedence over a person, so owner is not read when both
    // are set.
    owner: ({ kind, owner, partyId }) =>
      kind === 'application' && partyId ? end(partyId) : personWords(owner),
    category: ({ category }) => category,
    vendor: ({ vendor }) => vendor,
    technology: ({ technology }) => technology,
    parent: ({ parentId }) => parentId,
  }
  const planColumns: Columns<Transition> = {
    id: ({ id }) => id,
    label: transitionLabel,
    title: ({ title }) => title,
    status: ({ status }) => status,
    from: ({ from }) => from,
    to: ({ to }) => to,
    owner: ({ owner }) => personWords(owner),
    introduces: (plan) => elementsWithRole(plan, 'introduces').join(', '),
    retires: (plan) => elementsWithRole(plan, 'retires').join(', '),
    changes: (plan) => elementsWithRole(plan, 'changes').join(', '),
    decisions: ({ decisions }) => decisions.join(', '),
    // Trimming removes the space that an empty date or name would leave behind.
    milestones: ({ milestones }) => milestones.map(({ date, name }) => `${date} ${name}`.trim()).join('; '),
  }
  // The flag travels beside the decision because decisionReach cannot tell from the record whether
  // it came from above.
  const decisionColumns: Columns<{ readonly decision: Decision; readonly isFromAbove: boolean }> = {
    id: ({ decision }) => decision.id,
    label: ({ decision }) => formatAdrNumber(decision.number),
    scope: ({ decision, isFromAbove }) => decisionReach(decision, isFromAbove),
    application: ({ decision }) => nameOf(decision.subjectId),
    title: ({ decision }) => decision.title,
    status: ({ decision }) => decision.status,
    date: ({ decision }) => decision.date,
    'supersedes by': ({ decision }) => decision.supersededBy,
  }

  // Each block ends in an empty string, which becomes the blank line that Markdown needs before
  // the next heading. The description goes in as written, not through cell, so its own line breaks
  // survive.
  return [
    `# ${model.name}`,
    '',
    `Scope: ${scope || '/'}`,
    '',
    ...(model.description ? [model.description, ''] : []),
    '## Elements',
    '',
    ...ELEMENT_KINDS.flatMap((kind) => {
      // A kind without elements gets no heading at all, unlike the other sections, which say None
      // when empty.
      const ofKind = elements.filter((element) => element.kind === kind)
      return ofKind.length > 0 ? [`### ${kind}`, '', ...table(ofKind, elementColumns)] : []
    }),
    '## Connections',
    '',
    ...table(relations, {
      id: ({ id }) => id,
      type: ({ type }) => type,
      from: ({ sourceId }) => end(sourceId),
      to: ({ targetId }) => end(targetId),
      label: ({ label }) => label,
      protocol: ({ protocol }) => protocol,
      'both ways': ({ isBidirectional }) => (isBidirectional ? 'yes' : undefined),
      'valid from': ({ validFrom }) => validFrom,
      'valid until': ({ validUntil }) => validUntil,
    }),
    '## Diagrams',
    '',
    ...table(diagrams, {
      id: ({ id }) => id,
      name: ({ name }) => name,
      kind: ({ kind }) => kind,
      about: ({ applicationElementId }) => nameOf(applicationElementId),
      'as of': ({ asOf }) => asOf,
      // In the stored form members is an array, hence length; the working diagram keeps a set and
      // has size.
      elements: ({ members }) => members.length,
    }),
    '## Plans',
    '',
    ...table(transitionList(model), planColumns),
    '## Decisions',
    '',
    ...table(
      [
        ...ancestorDecisions.map((decision) => ({ decision, isFromAbove: true })),
        ...decisionList(model).map((decision) => ({ decision, isFromAbove: false })),
      ],
      decisionColumns,
    ),
  ].join('\n')
}

/**
 * Zero rows give a short note in place of a header without a body. Both results end with a blank
 * line, which callers rely on to part the sections.
 */
function table<Row>(rows: readonly Row[], columns: Columns<Row>): readonly string[] {
  if (rows.length === 0) return ['_None._', '']
  // Object.keys here and Object.values below walk the columns in the same order, which keeps each
  // value under its heading.
  const headings = Object.keys(columns)
  const line = (cells: readonly string[]) => `| ${cells.join(' | ')} |`
  return [
    line(headings),
    line(headings.map(() => '---')),
    ...rows.map((row) => line(Object.values(columns).map((valueOf) => cell(valueOf(row))))),
    '',
  ]
}

/**
 * A raw pipe would open a new column and a raw line break would end the row. So a|b, a Windows
 * line break and c come out as a\|b c. The number 0 is kept, since only null and undefined become
 * empty.
 */
function cell(value: string | number | undefined): string {
  return String(value ?? '')
    .replaceAll('|', String.raw`\|`)
    .replaceAll(/\r?\n/g, ' ')
}
