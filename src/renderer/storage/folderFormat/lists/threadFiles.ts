/*
 * Ties comments to the thread form, which stores them by the record they are about.
 */
import { commentOf } from '#renderer/model/comments/commentOf.ts'
import type { Comment } from '#renderer/model/kinds/comment.ts'
import { isPlainRecord } from '#renderer/model/lists/plainData.ts'

import { COMMENTS_FOLDER, threadOf } from '../layout.ts'
import type { ThreadForm } from './threadForm.ts'

export const COMMENT_THREADS: ThreadForm<Comment> = {
  folder: COMMENTS_FOLDER,
  recordOf: threadOf,
  // `about` comes last, so it replaces whatever the row held.
  read: (row, about) => (isPlainRecord(row) ? commentOf({ ...row, about }) : undefined),
}
