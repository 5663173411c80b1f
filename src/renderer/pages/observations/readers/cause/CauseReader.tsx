/*
 * Lays out a cause for reading: a panel that was asked for, notes on merging and scope, then the
 * text with the facts at its side. The panel is not opened here. The action bar calls askPanel
 * with the record's key and a panel name, and AskedPanel answers when that key is the held
 * record's. It then refuses, or asks for confirmation before the cause is turned into a root cause
 * or back.
 */
import { isRootCause } from '#renderer/model/analysis/causes.ts'
import { causeLabel, formatCauseNumber } from '#renderer/model/analysis/labels.ts'
import { STATE_LABEL } from '#renderer/records/recordWords/causeWords.ts'
import { inSentence } from '#shared/words/labelForms.ts'

import { FactRow } from '../parts/FactRow.tsx'
import { MergedNote } from '../parts/MergedNote.tsx'
import { ReaderNotice } from '../parts/ReaderNotice.tsx'
import { RecordDocument } from '../parts/RecordDocument.tsx'
import { RecordTalk } from '../parts/RecordTalk.tsx'
import { RecordText } from '../parts/RecordText.tsx'
import { ScopeStrip } from '../parts/ScopeStrip.tsx'
import { useReader } from '../readerContext.ts'
import type { ReaderProps } from '../RecordBody.tsx'
import { type HeldOf, keyOf } from '../selectedRecord.ts'
import { orgRefusal, rootToggleOf } from './causeBar.ts'
import { CauseLinks } from './CauseLinks.tsx'

/** Why something happens. */
export function CauseReader({ held, part }: ReaderProps<'cause'>) {
  const { t, language, causeAway } = useReader()
  const { record, scope } = held
  const root = isRootCause(record)
  return (
    <>
      <AskedPanel held={held} />
      <MergedNote away={causeAway(record, scope)} testId="cause-merged" />
      <ScopeStrip held={held} />
      <RecordDocument
        side={
          <dl className="obs-facts">
            <FactRow label={t('observation.colState')} testId="cause-state">
              {t(STATE_LABEL[record.state])}
              {root && (
                <span data-testid="cause-root"> · {inSentence(t('observation.rootCause'), language)}</span>
              )}
            </FactRow>
            <CauseLinks held={held} />
          </dl>
        }
      >
        <RecordText body={record.body} scope={scope} />
        {part === 'full' && <RecordTalk held={held} />}
      </RecordDocument>
    </>
  )
}

/** What the cause is about to become, or why it may not. */
function AskedPanel({ held }: { readonly held: HeldOf<'cause'> }) {
  const reader = useReader()
  const { t, asked, askPanel } = reader
  const key = keyOf(held)
  // A panel asked for on another record is ignored, so moving on to a different cause does not
  // carry the question along.
  const panel = asked?.key === key ? asked.panel : undefined
  // Asking without naming a panel is how the open one is closed.
  const close = () => askPanel(key)

  if (panel === 'org') {
    // The refusal is worked out again on each render. Once the cause is no longer a root cause
    // there is no reason left, and nothing is shown.
    const refused = orgRefusal(held, reader)
    return (
      refused && (
        <ReaderNotice
          refused
          lines={[refused]}
          closeLabel={t('observation.ok')}
          onClose={close}
          testId="cause-org-refused"
        />
      )
    )
  }
  // Rights and lists may have changed since the panel was asked for, so the toggle is derived
  // afresh. Without onRoot there is nothing to confirm.
  const { onRoot, rootRefused } = rootToggleOf(held, reader)
  if (panel !== 'root' || !onRoot) return null

  const root = isRootCause(held.record)
  const label = causeLabel(held.record)
  if (rootRefused !== undefined) {
    const no = root ? 'observation.makeCauseRefused' : 'observation.makeRootRefused'
    return (
      <ReaderNotice
        refused
        lines={[t(no, { label }), rootRefused]}
        closeLabel={t('observation.ok')}
        onClose={close}
        testId="cause-root-refused"
      />
    )
  }
  // The number the cause would carry after the change: the same number, formatted for the opposite
  // kind.
  const next = formatCauseNumber(held.record.number, !root)
  return (
    <ReaderNotice
      lines={[t(root ? 'observation.makeCauseAsk' : 'observation.makeRootAsk', { label, next })]}
      confirm={{
        label: t(root ? 'observation.makeCause' : 'observation.makeRoot'),
        onPress() {
          // Closes first, because the question is drawn from the record's present state. Left
          // open, the panel would ask for the reverse change as soon as the cause had flipped.
          close()
          void onRoot()
        },
      }}
      closeLabel={t('common.cancel')}
      onClose={close}
      testId="cause-root-ask"
    />
  )
}
