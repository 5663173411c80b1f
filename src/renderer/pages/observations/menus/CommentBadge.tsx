import { CommentIcon } from '#renderer/kit/icons/RecordIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { commentCount } from '#renderer/model/comments/commentThreads.ts'
import type { RecordReference } from '#renderer/model/kinds/recordReference.ts'
import { useComments } from '#renderer/records/comments/commentsContext.ts'

/** How much people have said about a record; nothing where nobody has. */
export function CommentBadge({ about }: { readonly about: RecordReference }) {
  const { t } = useStrings()
  const count = commentCount(useComments()?.comments ?? [], about)
  if (count === 0) return null

  const said = t('comments.count', { count })
  return (
    <span
      className="obs-comments"
      role="img"
      aria-label={said}
      title={said}
      data-testid={`comment-badge-${about.kind}-${about.id}`}
    >
      <CommentIcon size={12} /> {count}
    </span>
  )
}
