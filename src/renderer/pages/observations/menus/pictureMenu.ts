import type { MenuEntry } from '#renderer/kit/surfaces/menuEntries.ts'
import { linkCause, unlinkCause } from '#renderer/model/analysis/causeLinks.ts'
import { setTestStrength, untestSolution } from '#renderer/model/analysis/experiments.ts'
import { addressCause, unaddressCause } from '#renderer/model/analysis/solutions.ts'
import type { CauseStrength } from '#renderer/model/kinds/cause.ts'
import { STRENGTH_LABEL } from '#renderer/records/recordWords/causeWords.ts'
import { CAUSE_STRENGTHS } from '#shared/vocabulary.ts'

import { type ChangeWork, withRecord } from '../commitWork.ts'
import type { PictureTarget } from '../picture/AnalysisPicture.tsx'
import type { AnalysisRead, ReaderContext } from '../readers/readerContext.ts'
import { resolveSelected } from '../readers/selectedRecord.ts'
import { recordMenu } from './recordMenu.ts'

/** What can be done with a card or a line of a picture. */
export function pictureMenu(target: PictureTarget, reader: ReaderContext): readonly MenuEntry[] {
  const { work, below, readOnly, commit, t } = reader
  if (target.kind === 'node') {
    const held = resolveSelected(target.key, work, below)
    return held ? recordMenu(held, reader) : []
  }
  if (readOnly) return []

  const { link, cut } = linkOf(target, reader)
  return [
    ...CAUSE_STRENGTHS.map((strength) => ({
      label: t(STRENGTH_LABEL[strength]),
      checked: strength === target.strength,
      radio: true,
      onSelect: () => {
        if (strength !== target.strength) commit(link(strength))
      },
    })),
    { label: t('observation.unlink'), final: true, onSelect: () => void commit(cut) },
  ]
}

interface LinkChange {
  /** Gives the link another strength. */
  readonly link: (strength: CauseStrength) => ChangeWork
  readonly cut: ChangeWork
}

function linkOf(target: Exclude<PictureTarget, { readonly kind: 'node' }>, reader: AnalysisRead): LinkChange {
  switch (target.kind) {
    case 'explains': {
      const { causeId, id, scope } = target
      return {
        link: (strength) =>
          withRecord('causes', causeId, (list) => linkCause(list, causeId, { id, scope, strength }, reader)),
        cut: withRecord('causes', causeId, (list) => unlinkCause(list, causeId, id, scope)),
      }
    }
    case 'addresses': {
      const { solutionId, causeId: id } = target
      return {
        link: (strength) =>
          withRecord('solutions', solutionId, (list) => addressCause(list, solutionId, { id, strength })),
        cut: withRecord('solutions', solutionId, (list) => unaddressCause(list, solutionId, id)),
      }
    }
    case 'tests': {
      const { experimentId, solutionId } = target
      return {
        link: (strength) =>
          withRecord('experiments', experimentId, (list) =>
            setTestStrength(list, experimentId, solutionId, strength),
          ),
        cut: withRecord('experiments', experimentId, (list) =>
          untestSolution(list, experimentId, solutionId),
        ),
      }
    }
  }
}
