import { CommentThread } from '#renderer/lazyParts.ts'

import { DECISION, SampleScope } from './SampleScope.tsx'

export function Comments() {
  return (
    <SampleScope me="ada">
      <CommentThread about={DECISION} />
    </SampleScope>
  )
}

export function CommentsRead() {
  return (
    <SampleScope me="ada" readOnly>
      <CommentThread about={DECISION} />
      <CommentThread
        about={DECISION}
        headed={false}
        scope=""
        nameOfScope="Vennmark Water"
        onOpenScope={() => {}}
      />
    </SampleScope>
  )
}
