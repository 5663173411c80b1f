import { useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { PANEL_HELP } from '#renderer/kit/guide/helpTopics.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { List } from '#renderer/kit/list/List.tsx'
import type { ListGroup } from '#renderer/kit/list/listRows.ts'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import { useOpenHelp } from '#renderer/kit/tabs/helpPlace.ts'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import { findingText } from '#renderer/model/findings/findingWords.ts'
import { toggled } from '#renderer/model/lists/toggled.ts'
import { useFindingMarks } from '#renderer/records/findings/useFindingMarks.tsx'
import { useSessionSet } from '#renderer/shell/folds/useSessionSet.ts'

import { OwnerRows } from '../actions/OwnerRows.tsx'
import { useConway } from '../conwayParts.ts'
import { applicationsOf } from '../onMap.ts'
import { checkedOf } from '../useConwayReading.ts'
import { findingRows, openRow } from './findingRows.tsx'
import { ReaderPanel } from './ReaderPanel.tsx'

const NOTES = 'notes'

/** What asks for attention on the whole map; while too few applications have an owner, these first. */
export function ToLookAt() {
  const { t, language } = useStrings()
  const conway = useConway()
  const openHelp = useOpenHelp()
  const { day, here, map, remember, shown, sum } = conway
  const [kept, keep] = useSessionSet(remember)
  // Whoever gives owners goes on until none is missing, also past the point where the map can be judged.
  const [wasLow, setWasLow] = useState(sum.lowCoverage)
  if (sum.lowCoverage && !wasLow) setWasLow(true)
  const asksOwners = wasLow && sum.noOwner > 0

  const toLookAt = findingRows(
    asksOwners ? shown.filter(({ kind }) => kind !== 'unowned') : shown,
    conway,
    'toLookAt',
    t,
  )
  const notes = findingRows(shown, conway, 'notes', t)
  const noteCount = notes.reduce((count, { rows }) => count + rows.length, 0)
  const showsNotes = kept.has(NOTES)
  const { accepted } = useFindingMarks(map.findings, {
    checkedOf,
    sentence: (finding) => findingText(finding, here, t),
    remember,
  })
  return (
    <ReaderPanel
      kind={t('conway.onDay', { day: formatDay(day, language) })}
      name={t(asksOwners ? 'conway.giveOwners' : 'conway.toLookAt')}
      help={t(asksOwners ? 'conway.help.owners' : 'conway.help.look')}
      helpLink={openHelp && { label: t('conway.readMore'), onPress: () => openHelp(PANEL_HELP.conwayGrid) }}
    >
      {asksOwners && (
        <PanelSection>
          <p>{t(conway.actions ? 'conway.giveOwnersAsk' : 'conway.giveOwnersRead')}</p>
          <OwnerRows applications={applicationsOf(map)} />
        </PanelSection>
      )}
      {(!asksOwners || toLookAt.length > 0) && <Findings label={t('conway.toLookAt')} groups={toLookAt} />}
      {showsNotes && notes.length > 0 && <Findings label={t('conway.notesLabel')} groups={notes} />}
      {noteCount > 0 && (
        <p className="conway__notes">
          <Button
            size="small"
            aria-pressed={showsNotes}
            data-guide="findings.showNotes"
            onClick={() => keep(toggled(kept, NOTES))}
          >
            {t(showsNotes ? 'conway.hideNotes' : 'conway.showNotes', { count: noteCount })}
          </Button>
        </p>
      )}
      {accepted}
    </ReaderPanel>
  )
}

function Findings({ label, groups }: { readonly label: string; readonly groups: readonly ListGroup[] }) {
  const { t } = useStrings()
  const conway = useConway()
  return (
    <div className="conway__list">
      <List
        wrap
        density="compact"
        label={label}
        groups={groups}
        rowGuide="conway.finding"
        onOpen={(row) => openRow(row, conway)}
        empty={<p>{t('conway.nothing')}</p>}
      />
    </div>
  )
}
