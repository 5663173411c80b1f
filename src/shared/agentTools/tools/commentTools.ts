import { fields, string } from '../argumentForms.ts'
import { COMMENT_ABOUT } from '../sharedFields.ts'
import { ID } from '../toolSpec.ts'
import type { ToolFamily } from '../toolSpec.ts'

const BODY = string('What it says, in markdown; not blank.')

/** Threads about a record, one level deep, which never change it. */
export const commentTools = {
  'comments.list': {
    tier: 'read',
    description:
      "Lists comments. With about, the thread of one record: oldest first, each reply under the comment it answers, and a mark where one was removed. Without, the scope's newest comments, each with the record it is about.",
    inputSchema: fields({ about: COMMENT_ABOUT }),
  },
  'comment.add': {
    tier: 'write',
    description:
      'Comments on a record: a question, a doubt, a pointer to more evidence. It is signed by the person you act for and never changes the record; what the record itself should say is changed in the record.',
    inputSchema: fields(
      {
        about: COMMENT_ABOUT,
        body: BODY,
        replyTo: string(
          'The id of the comment it answers. A thread is one level deep: an answer to a reply goes under the comment that the reply answers.',
        ),
      },
      ['about', 'body'],
    ),
  },
  'comment.update': {
    tier: 'write',
    description:
      'Changes what a comment of the person you act for says. Only its author edits a comment, and a removed one stays removed.',
    inputSchema: fields({ id: ID('comment'), body: BODY }, ['id', 'body']),
  },
  'comment.remove': {
    tier: 'write',
    description:
      "Removes a comment: a mark stays where it stood, so its replies keep their place, and its words stay in the history. It may be the person's own, or anybody's where the person may moderate the scope.",
    inputSchema: fields({ id: ID('comment') }, ['id']),
  },
} satisfies ToolFamily
