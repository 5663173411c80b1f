import { linkCause, type LinkContext, linkRefusal } from '#renderer/model/analysis/causeLinks.ts'
import { isRootCause, liveCauses } from '#renderer/model/analysis/causes.ts'
import type { Cause, CauseStrength } from '#renderer/model/kinds/cause.ts'

import { nodeKey } from '../analysis/recordKeys.ts'
import type { ChangeWork } from '../commitWork.ts'
import type { AnalysisRead, LinkRequest, RecordWords } from '../readers/readerContext.ts'
import { addCauseLinked, type LinkedCause } from './causeFromDraft.ts'

/** A link that leads out of the scope of its record. */
export type AcrossRequest = LinkRequest & { readonly mode: 'local' | 'org' }

interface Choice {
  /** The key of the cause on the page. */
  readonly key: string
  readonly cause: Cause
  readonly scope?: string
}

const explains = (cause: Cause | undefined, id: string, scope: string | undefined) =>
  cause?.explains.some((link) => link.id === id && link.scope === scope) ?? false

/**
 * The causes that may be linked: for a cause of the open scope those below that it may explain, for a record below
 * those of the open scope that may explain it.
 */
export function linkChoices({ mode, id, scope }: AcrossRequest, reader: AnalysisRead): readonly Choice[] {
  const { work, below } = reader
  const { causes } = work
  if (mode === 'org') {
    return liveCauses(causes)
      .filter((cause) => !explains(cause, id, scope) && !linkRefusal(causes, cause.id, { id, scope }, reader))
      .map((cause) => ({ key: cause.id, cause }))
  }
  const asked = causes.find((cause) => cause.id === id)
  return below.flatMap((lists) =>
    liveCauses(lists.causes)
      .filter((cause) => {
        const link = { id: cause.id, scope: lists.scope }
        return (
          !isRootCause(cause) &&
          !explains(asked, link.id, link.scope) &&
          !linkRefusal(causes, id, link, reader)
        )
      })
      .map((cause) => ({ key: nodeKey(cause.id, lists.scope), cause, scope: lists.scope })),
  )
}

/** A link that a rule refuses by now is not made, and neither is anything for its sake. */
const MEANWHILE = { refused: 'observation.changedMeanwhile' }

/** Links a cause that is there. Whichever of the two somebody began with, the one of the open scope keeps the link. */
export function linkKnown(
  { cause, scope: at }: Choice,
  strength: CauseStrength,
  { mode, id, scope }: AcrossRequest,
  context: LinkContext,
): ChangeWork {
  const [from, to] = mode === 'org' ? [cause.id, { id, scope }] : [id, { id: cause.id, scope: at }]
  return ({ causes }) => {
    if (!causes.some((held) => held.id === from)) return undefined
    const linked = linkCause(causes, from, { ...to, strength }, context)
    return linked === causes ? MEANWHILE : { causes: linked }
  }
}

/** Makes a cause of the open scope that explains a record below. */
export function linkNew(
  made: Pick<LinkedCause, 'behind' | 'draft' | 'id'>,
  { id, scope }: AcrossRequest,
  { t, ...context }: LinkContext & Pick<RecordWords, 't'>,
): ChangeWork {
  return ({ causes }) => {
    const added = addCauseLinked(causes, { ...made, explains: { id, scope }, context, t })
    return explains(
      added.find((cause) => cause.id === made.id),
      id,
      scope,
    )
      ? { causes: added }
      : MEANWHILE
  }
}
