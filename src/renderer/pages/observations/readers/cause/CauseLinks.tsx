/*
 * Fills the cause-related rows of a cause's facts: what it explains, what lies behind it and, for
 * a cause held without a scope, the solutions that address it. Each part turns records into link
 * entries that LinkList shows, with the strength or phase as a note. A link is stored on the cause
 * that does the explaining, so the first list is read off the held record, while the second has to
 * be gathered from other causes. Removal is prepared as a change to that explaining cause and runs
 * only when the entry is pressed.
 */
import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'
import { explainedBy, unlinkCause } from '#renderer/model/analysis/causeLinks.ts'
import { isRootCause } from '#renderer/model/analysis/causes.ts'
import { causeLabel, formatSolutionNumber } from '#renderer/model/analysis/labels.ts'
import { addressing } from '#renderer/model/analysis/rootRefusal.ts'
import { solutionPhase } from '#renderer/model/analysis/solutionResults.ts'
import { isWithinScope } from '#renderer/model/kinds/scopePaths.ts'
import { STRENGTH_LABEL } from '#renderer/records/recordWords/causeWords.ts'
import { PHASE_LABEL } from '#renderer/records/recordWords/solutionWords.ts'
import { inSentence } from '#shared/words/labelForms.ts'

import { pictureKey, solutionKey } from '../../analysis/recordKeys.ts'
import { changeIn, withRecord } from '../../commitWork.ts'
import { FactRow } from '../parts/FactRow.tsx'
import { LinkList, type RecordLink } from '../parts/LinkList.tsx'
import { type ReaderContext, useReader } from '../readerContext.ts'
import type { HeldOf } from '../selectedRecord.ts'
import { causeRights } from './causeBar.ts'

/** What a cause explains, what lies behind it, and what would end it. */
export function CauseLinks({ held }: { readonly held: HeldOf<'cause'> }) {
  const reader = useReader()
  const { t } = reader
  const isRoot = isRootCause(held.record)
  return (
    <>
      <FactRow label={t('observation.explains')} testId="cause-explains">
        <LinkList links={explainedLinks(held, reader)} none={t('observation.noLinks')} />
      </FactRow>
      <FactRow label={t('observation.explainedBy')} testId="cause-explained-by">
        <LinkList
          links={deeperLinks(held, reader)}
          none={t(isRoot ? 'observation.rootNote' : 'observation.noLinks')}
        />
      </FactRow>
      {held.scope === undefined && <CauseSolutions held={held} />}
    </>
  )
}

/**
 * Maps the links stored on the held cause itself. They are all cut from the same record, so one
 * right, mayAdd, decides for the whole list whether an entry can be removed.
 */
function explainedLinks(held: HeldOf<'cause'>, reader: ReaderContext): RecordLink[] {
  const { record, scope } = held
  const { here, nameOf, t, language } = reader
  const { mayAdd } = causeRights(held, reader)
  return record.explains.map(({ id, scope: to, strength }) => {
    // A link without a scope points into the cause's own scope. For a cause held in scope "a", a
    // link naming "b" resolves to "b" and one naming none to "a"; if both are absent, the key
    // falls back to the open scope.
    const at = to ?? scope
    const name = nameOf(id, at, scope)
    // The cut is given the link's scope as stored, not the resolved one, because an absent scope
    // is how a link within one scope is written.
    const cut = withRecord('causes', record.id, (list) => unlinkCause(list, record.id, id, to))
    return {
      key: pictureKey(here, at ?? here, id),
      label: name,
      note: inSentence(t(STRENGTH_LABEL[strength]), language),
      remove: mayAdd
        ? {
            says: t('observation.tipUnlink', { from: causeLabel(record), to: name }),
            onRemove: () => void changeIn(reader, scope, cut),
          }
        : undefined,
    }
  })
}

/** Causes of its own scope, then those of scopes above. Only links that the open scope keeps are taken out here. */
function deeperLinks(held: HeldOf<'cause'>, reader: ReaderContext): RecordLink[] {
  const { record, scope } = held
  const { here, work, below, explainedAbove, nameOf, readOnly, t, language } = reader
  // The scope the held cause lives in, spelled out even when it is the open one, so that it can be
  // compared with the scopes of the causes behind it.
  const own = scope ?? here
  // The open scope's lists are in work, those of a scope below in below. If that scope is not
  // found there, the causes of its own scope count as an empty list.
  const lists = scope === undefined ? work : below.find((each) => each.scope === scope)
  const within = explainedBy(lists?.causes ?? [], record.id).map((cause) => {
    // Within one scope a link names no scope, so a link with the same id that names another scope
    // is not taken for it. Without a match the strength counts as normal.
    const link = cause.explains.find((each) => each.id === record.id && each.scope === undefined)
    return { scope: own, cause, strength: link?.strength ?? 'normal' }
  })
  return [...within, ...(explainedAbove?.(own).get(record.id) ?? [])].map(
    ({ scope: at, cause, strength }) => {
      const says = t('observation.tipUnlink', { from: causeLabel(cause), to: causeLabel(record) })
      // Here the other cause holds the link, so its record is the one changed, and the held
      // cause's scope tells which link to cut. The entry offers this only if that cause lives in
      // the open scope and the reader is not read-only.
      const cut = withRecord('causes', cause.id, (list) => unlinkCause(list, cause.id, record.id, scope))
      return {
        key: pictureKey(here, at, cause.id),
        label: nameOf(cause.id, at, own),
        note: inSentence(t(STRENGTH_LABEL[strength]), language),
        onOpen: isWithinScope(at, here) ? undefined : () => reader.openScope(at, cause.id),
        remove: at === here && !readOnly ? { says, onRemove: () => void reader.commit(cut) } : undefined,
      }
    },
  )
}

/**
 * Unless read-only, a cause gets either the link to propose a solution, if it is a root cause, or
 * the note that solutions belong at the root. An empty list is therefore spelled out only in
 * read-only use, where neither of the two appears.
 */
function CauseSolutions({ held: { record } }: { readonly held: HeldOf<'cause'> }) {
  const { t, language, work, plans, readOnly, ask } = useReader()
  const links = addressing(work.solutions, record.id).map((solution) => ({
    key: solutionKey(solution.id),
    label: `${formatSolutionNumber(solution.number)} ${solution.title}`,
    note: inSentence(t(PHASE_LABEL[solutionPhase(solution, plans)]), language),
  }))
  const isRoot = isRootCause(record)
  const mayPropose = isRoot && !readOnly
  const isDeeper = !isRoot && !readOnly
  return (
    <FactRow label={t('solution.forCause')} testId="cause-solutions">
      {(links.length > 0 || readOnly) && <LinkList links={links} none={t('solution.none')} />}
      {isDeeper && (
        <span className="obs-muted" data-testid="cause-propose-at-root">
          {t('solution.proposeAtRoot')}
        </span>
      )}
      {mayPropose && (
        <PanelLink data-testid="cause-propose" onPress={() => ask.propose(record.id)}>
          {t('solution.proposeForCause')}
        </PanelLink>
      )}
    </FactRow>
  )
}
