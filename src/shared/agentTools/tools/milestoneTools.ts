import { day, fields, string } from '../argumentForms.ts'
import { PLAN_ID } from '../sharedFields.ts'
import type { ToolFamily } from '../toolSpec.ts'

/** The days of a plan that the roadmap names. */
export const milestoneTools = {
  'milestone.add': {
    tier: 'write',
    description:
      "Adds a milestone to a plan: a day and a name, which the roadmap draws on the plan's band. Answers the plan's milestones.",
    inputSchema: fields(
      {
        planId: PLAN_ID,
        date: day('When it is.'),
        name: string('What it is called; no other milestone of the plan has this name.'),
      },
      ['planId', 'date', 'name'],
    ),
  },
  'milestone.update': {
    tier: 'write',
    description: "Moves or renames a milestone of a plan, found by its name. Answers the plan's milestones.",
    inputSchema: fields(
      {
        planId: PLAN_ID,
        name: string('What it is called now.'),
        date: day('When it is from now on.'),
        newName: string('What it is called from now on.'),
      },
      ['planId', 'name'],
    ),
  },
  'milestone.remove': {
    tier: 'write',
    description: "Takes a milestone off a plan, by its name. Answers the plan's milestones.",
    inputSchema: fields({ planId: PLAN_ID, name: string('What it is called.') }, ['planId', 'name']),
  },
} satisfies ToolFamily
