import { type CSSProperties, Fragment } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { AddIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import type { RailRow } from '#renderer/model/sheets/stakeholderRail.ts'

import { ADD_MARK } from '../../poster/posterMarks.ts'
import { useSheetParts } from '../sheetParts.ts'
import { ElementPress } from './ElementPress.tsx'

export const RAIL_WIDTH = { min: 144, max: 400, default: 192 } as const

/** For whom and with whom it is all done, beside the names. */
export function SheetRail({ width }: { readonly width: number }) {
  const { t } = useStrings()
  const { actions, author, laidOut, rail } = useSheetParts()
  const { actors, unitsNotDrawn } = laidOut
  const rowsIn = (group: RailRow['group']) => actors.filter((row) => row.group === group)
  return (
    <aside className="sheet-rail" aria-label={t('sheet.stakeholders')} style={{ width }}>
      <h2>{t('sheet.stakeholders')}</h2>
      <Parties rows={rowsIn('parties')} />
      {author && (
        <AddActor
          word={t('sheet.addGroup')}
          title={t('sheet.addGroupHint')}
          onAdd={() => author.made(actions.addElement({ kind: 'actor', name: t('sheet.nameGroup') }))}
        />
      )}
      <Units heading={t('sheet.unitsHere')} rows={rowsIn('used')} />
      <Units heading={t('sheet.unitsOther')} rows={rowsIn('other')} />
      {(unitsNotDrawn > 0 || rail.allUnits) && (
        <footer {...{ [ADD_MARK]: '' }}>
          {!rail.allUnits && (
            <span>
              {unitsNotDrawn === 1
                ? t('sheet.unitsNotDrawnOne')
                : t('sheet.unitsNotDrawnOther', { count: unitsNotDrawn })}
            </span>
          )}
          <Button
            size="small"
            aria-pressed={rail.allUnits}
            data-guide="sheet.allUnits"
            onClick={rail.toggleAllUnits}
          >
            {t('sheet.allUnits')}
          </Button>
        </footer>
      )}
    </aside>
  )
}

function Parties({ rows }: { readonly rows: readonly RailRow[] }) {
  const { t } = useStrings()
  const { actions, author } = useSheetParts()
  if (rows.length === 0) return <p>{t('sheet.noStakeholders')}</p>
  const addTo = (parentId: string) =>
    author?.made(actions.addElement({ kind: 'actor', name: t('sheet.nameStakeholder'), parentId }))
  return rows.map((row, at) => {
    const { element, depth, outside } = row
    const next = rows[at + 1]
    const group = rows.slice(0, at + 1).findLast((each) => each.depth === 0) ?? row
    const isLastMember = depth > 0 && (next?.depth ?? 0) === 0
    return (
      <Fragment key={element.id}>
        <RailName
          row={row}
          heading={(next?.depth ?? 0) > depth}
          says={outside && (group === row || !group.outside)}
        />
        {author && isLastMember && (
          <AddActor
            word={t('sheet.addStakeholder')}
            title={t('sheet.addStakeholderTo', { name: group.element.name })}
            onAdd={() => addTo(group.element.id)}
          />
        )}
      </Fragment>
    )
  })
}

function Units({ heading, rows }: { readonly heading: string; readonly rows: readonly RailRow[] }) {
  if (rows.length === 0) return null
  return (
    <>
      <h3>{heading}</h3>
      {rows.map((row) => (
        <RailName key={row.element.id} row={row} says={row.outside} />
      ))}
    </>
  )
}

interface RailNameProps {
  readonly row: RailRow
  readonly heading?: boolean
  /** Says that it is outside the organisation. */
  readonly says: boolean
}

function RailName({ row, heading = false, says }: RailNameProps) {
  const { t } = useStrings()
  const { element, depth, group } = row
  return (
    <div data-group={group} style={{ '--depth': depth } as CSSProperties}>
      <ElementPress element={element} heading={heading}>
        {element.name}
        {says && <small> {t('sheet.outsideWord')}</small>}
        <WhyDrawn row={row} />
      </ElementPress>
    </div>
  )
}

/** What a unit does on this sheet. */
function WhyDrawn({ row: { uses } }: { readonly row: RailRow }) {
  const { t } = useStrings()
  const { records } = useSheetParts()
  if (!uses) return null
  const held = recordsById(records.elements)
  const [first, ...others] = uses.responsibleFor.map((id) => held.get(id)?.name ?? id)
  // Some answer for dozens.
  const names = others.length > 0 ? `${first} +${others.length}` : first
  const why = [names && t('sheet.unitAnswersFor', { names }), uses.lane && t('sheet.unitHasLane')]
  return <small className="sheet-press__why">{why.filter(Boolean).join(' · ')}</small>
}

interface AddActorProps {
  readonly word: string
  readonly title: string
  readonly onAdd: () => void
}

function AddActor({ word, title, onAdd }: AddActorProps) {
  return (
    <span {...{ [ADD_MARK]: '' }}>
      <Button
        variant="quiet"
        size="small"
        icon={<AddIcon size={12} />}
        title={title}
        aria-label={title}
        onClick={onAdd}
      >
        {word}
      </Button>
    </span>
  )
}
