import { boolean, day, fields, string, word } from '../argumentForms.ts'
import type { ToolFamily } from '../toolSpec.ts'

/** What is known over all scopes at once, and what the checks find there. */
export const registerTools = {
  'register.list': {
    tier: 'read',
    description:
      'Lists every application of the organisation once: its id and name, the scope that masters it, the scopes that declare and draw it, the unit that owns it or that nobody here does, conflicts, stale copies, and the keys of what was found about its record. checks.list has all findings, such as an application that no unit owns. Look here before you add an application: one that another scope keeps is brought in by a person (rules.read element.add).',
    inputSchema: fields({
      query: string('Only applications whose name, id or mastering scope holds these words.'),
    }),
  },
  'technology.list': {
    tier: 'read',
    description:
      'Lists every platform and platform service of the organisation once, with the scopes that master, declare and draw it. A service also says whether it is shared, who maintains it, who consumes it and what realises it; a platform its archetype, what it realises, hosts and is part of.',
    inputSchema: fields({
      query: string('Only rows whose name, id, mastering scope or maintainers hold these words.'),
      kind: word('Only rows of this kind.', ['platform', 'platformService']),
    }),
  },
  'checks.list': {
    tier: 'read',
    description:
      'Lists what the checks find over all scopes: what is missing, stale or contradictory, each with the key of its check, its weight (fix, review or note), an explanation and what it is about. What people marked as intended is answered apart, with their reason.',
    inputSchema: fields({
      scope: string('Only the findings of this scope, by path; "" the organisation.'),
      key: string('Only the findings of this check, by its key.'),
      notes: boolean('Also findings of weight note, which are left out unless key names a check.'),
      information: boolean('The older name of notes.'),
      on: day('The findings as they stand on this day; default today.'),
    }),
  },
} satisfies ToolFamily
