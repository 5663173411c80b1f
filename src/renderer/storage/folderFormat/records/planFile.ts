import {
  type Milestone,
  PLAN_ROLES,
  type PlannedElement,
  type Transition,
  type UnitMove,
} from '#renderer/model/kinds/transition.ts'
import { PLAN_STATUSES } from '#shared/vocabulary.ts'

import {
  type Fields,
  frontMatterPerson,
  frontMatterRows,
  frontMatterString,
  frontMatterWord,
  personFrontMatter,
} from '../frontMatter.ts'
import { TRANSITIONS_FOLDER } from '../layout.ts'
import { headedRecord, headedText } from './headedRecord.ts'
import { flagsIn, idRows, idsIn, textsIn } from './recordFields.ts'
import { numberedForm } from './recordForm.ts'

export const PLAN_FORM = numberedForm<Transition>(TRANSITIONS_FOLDER, {
  read: transitionFromFile,
  write: transitionFileText,
})

export function transitionFileText(plan: Transition): string {
  const { id, number, status, from, to, owner, initiative, doneOn } = plan
  return headedText('TR', plan, {
    id,
    number,
    status,
    from,
    to,
    ...personFrontMatter('owner', owner),
    initiative,
    doneOn,
    decisions: idRows(plan.decisions),
    elements: plan.elements.map(({ elementId, role }) => ({ elementId, role })),
    moves: plan.moves?.map(({ unitId, parentId, on }) => ({ unitId, parentId, on })),
    milestones: plan.milestones.map(({ date, name }) => ({ date, name })),
  })
}

export function transitionFromFile(text: string, path: string): Transition | undefined {
  const read = headedRecord(text, path)
  if (!read) return undefined

  const { fields, number, title, body } = read
  const owner = frontMatterPerson(fields, 'owner')
  const moves = movesIn(fields)
  return {
    id: read.id ?? `tr-${number}`,
    number,
    title,
    status: frontMatterWord(fields, 'status', PLAN_STATUSES) ?? 'draft',
    ...textsIn(fields, ['from', 'to', 'doneOn']),
    ...(owner && { owner }),
    ...flagsIn(fields, ['initiative']),
    elements: elementsIn(fields),
    decisions: idsIn(fields, 'decisions'),
    milestones: milestonesIn(fields),
    ...(moves.length > 0 && { moves }),
    body,
  }
}

function elementsIn(fields: Fields): PlannedElement[] {
  return frontMatterRows(fields, 'elements').flatMap((row) => {
    const elementId = frontMatterString(row, 'elementId')
    return elementId ? [{ elementId, role: frontMatterWord(row, 'role', PLAN_ROLES) ?? 'changes' }] : []
  })
}

function milestonesIn(fields: Fields): Milestone[] {
  return frontMatterRows(fields, 'milestones').map((row) => ({
    date: frontMatterString(row, 'date') ?? '',
    name: frontMatterString(row, 'name') ?? '',
  }))
}

function movesIn(fields: Fields): UnitMove[] {
  return frontMatterRows(fields, 'moves').flatMap((row) => {
    const { unitId, parentId, on } = textsIn(row, ['unitId', 'parentId', 'on'])
    return unitId && on ? [{ unitId, ...(parentId && { parentId }), on }] : []
  })
}
