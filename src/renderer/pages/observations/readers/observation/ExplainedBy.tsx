/*
 * Lists the causes that explain an observation and lets a person cut such a link. The link is
 * stored on the cause, so each entry looks it up there for its strength and prepares its removal
 * as a change to the cause, not to the observation.
 */
import { unlinkCause } from '#renderer/model/analysis/causeLinks.ts'
import { causeLabel, formatObservationNumber } from '#renderer/model/analysis/labels.ts'
import { STRENGTH_LABEL } from '#renderer/records/recordWords/causeWords.ts'
import { inSentence } from '#shared/words/labelForms.ts'

import { nodeKey } from '../../analysis/recordKeys.ts'
import { changeIn, withRecord } from '../../commitWork.ts'
import { explaining } from '../../opening/recordLinks.ts'
import { LinkList, type RecordLink } from '../parts/LinkList.tsx'
import { type ReaderContext, useReader } from '../readerContext.ts'
import type { HeldOf } from '../selectedRecord.ts'
import { observationRights } from './observationBar.ts'

/** The causes that explain an observation. */
export function ExplainedBy({ held }: { readonly held: HeldOf<'observation'> }) {
  const reader = useReader()
  return <LinkList links={explainingLinks(held, reader)} none={reader.t('observation.noLinks')} />
}

/**
 * Two things must hold for a link to be removable: the observation still stands, and the cause's
 * scope can be written to. Causes without a scope pass the second test, others need changeBelow.
 */
function explainingLinks(held: HeldOf<'observation'>, reader: ReaderContext): RecordLink[] {
  const { record, scope } = held
  const { t, language, changeBelow } = reader
  const { stands } = observationRights(held, reader)
  return explaining(reader, record.id, scope).map(({ cause, scope: at }) => {
    // A cause of the open scope names the scope of what it explains there.
    const linked = at === scope ? undefined : scope
    // For an observation in scope "a", a cause also in "a" is searched for a link without a scope,
    // and a cause of the open scope for a link that names "a". If none matches, the entry stays
    // but has no note.
    const link = cause.explains.find(({ id, scope: to }) => id === record.id && to === linked)
    const from = causeLabel(cause)
    const cut = withRecord('causes', cause.id, (list) => unlinkCause(list, cause.id, record.id, linked))
    return {
      key: nodeKey(cause.id, at),
      label: `${from} ${cause.title}`,
      note: link && inSentence(t(STRENGTH_LABEL[link.strength]), language),
      remove:
        stands && (at === undefined || changeBelow)
          ? {
              says: t('observation.tipUnlink', { from, to: formatObservationNumber(record.number) }),
              // The change goes to the scope of the cause, which can differ from the
              // observation's.
              onRemove: () => void changeIn(reader, at, cut),
            }
          : undefined,
    }
  })
}
