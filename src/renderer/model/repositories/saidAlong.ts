import type { Command } from '../commands/command.ts'
import { plainCommands } from '../commands/plainFamily.ts'
import { cameFrom } from '../comments/carryThread.ts'
import { isAbout } from '../comments/commentable.ts'
import type { Comment } from '../kinds/comment.ts'
import type { StoredModel } from '../kinds/workingModel.ts'
import { sameCitation } from '../principles/carryCitations.ts'
import { isAboutRecord } from '../principles/citable.ts'

interface SaidIn {
  readonly path: string
  readonly model: Pick<StoredModel, 'citations' | 'comments'>
}

/** Has the scope that an element reaches say what the one that it left had said about it. */
export function saidAlong(id: string, left: SaidIn, { path, model }: SaidIn): readonly Command[] {
  const about = { kind: 'element', id } as const
  const citations = (left.model.citations ?? []).filter(
    (citation) =>
      isAboutRecord(citation, about) && !model.citations?.some((held) => sameCitation(held, citation)),
  )
  const comments = (left.model.comments ?? []).filter((comment) => isAbout(comment, about))
  return [
    ...citations.map(plainCommands('citations').add),
    // An answer lands only after what it answers.
    ...comments
      .toSorted((one, other) => Number(one.replyTo !== undefined) - Number(other.replyTo !== undefined))
      .map((comment): Command => ({ type: 'comment.add', comment: carried(comment, left.path, path) })),
  ]
}

/** A comment says where it was written, until it is back there. */
function carried({ from, ...comment }: Comment, left: string, reached: string): Comment {
  const { about } = comment
  const mark = cameFrom({ ...(from && { from }) }, about, left, reached)
  const isHome = isAbout({ about: mark }, about) && mark.scope === reached
  return { ...comment, ...(!isHome && { from: mark }) }
}
