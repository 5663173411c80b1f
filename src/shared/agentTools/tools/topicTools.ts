import { fields, string } from '../argumentForms.ts'
import type { ToolFamily } from '../toolSpec.ts'

export const topicTools = {
  'topics.list': {
    tier: 'read',
    description:
      "Lists the topics: scopes about a subject instead of a part of the organisation, each with the scopes it is relevant to and from when until when. A topic's principles hold in those scopes too. scope.create makes a topic and scope.update links it.",
    inputSchema: fields({
      scope: string('Only the topics relevant to this scope, by path; "" the organisation.'),
    }),
  },
} satisfies ToolFamily
