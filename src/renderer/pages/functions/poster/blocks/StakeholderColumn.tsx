import './blocks.css'
import './stakeholderColumn.css'
import { memo } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { PosterBlock } from '#renderer/model/sheets/poster/firstLayout.ts'
import type { RailRow } from '#renderer/model/sheets/stakeholderRail.ts'

import { AddHere } from '../AddHere.tsx'
import { usePosterDrawing } from '../drawingContext.ts'
import { PosterIcon } from '../items/PosterIcon.tsx'
import { blockPlace, ResizeCorner } from './blockFrame.tsx'
import { IconPress } from './IconPress.tsx'

interface StakeholderColumnProps {
  readonly actors: readonly RailRow[]
  readonly block: PosterBlock
}

/** Those for whom and with whom it is all done, in their groups. */
export const StakeholderColumn = memo(function StakeholderColumn({ actors, block }: StakeholderColumnProps) {
  const { t } = useStrings()
  const { design } = usePosterDrawing()
  const parties = actors.filter(({ group }) => group === 'parties')
  return (
    <div
      role="group"
      className="poster-block poster-parties"
      data-block={block.id}
      aria-label={t('sheet.stakeholders')}
      style={blockPlace(block)}
    >
      {parties.map((row, at) => {
        if (row.depth === 0) return <Group key={row.element.id} row={row} isFirst={at === 0} />
        const group = parties.slice(0, at).findLast(({ depth }) => depth === 0)
        return <Stakeholder key={row.element.id} row={row} saysOutside={row.outside && !group?.outside} />
      })}
      {design && (
        <span className="poster-parties__add">
          <AddHere
            label={t('sheet.addGroupHint')}
            word={`+ ${t('sheet.addGroup')}`}
            onAdd={() => design.addGroup()}
          />
        </span>
      )}
      <ResizeCorner />
    </div>
  )
})

function Group({ row: { element, outside }, isFirst }: { row: RailRow; isFirst: boolean }) {
  const { t } = useStrings()
  const { design } = usePosterDrawing()
  const { id, name } = element
  return (
    <h2>
      <button type="button" tabIndex={isFirst ? 0 : -1} data-element-id={id} title={name}>
        {name}
        {outside && <small> {t('sheet.outsideWord')}</small>}
      </button>
      {design && (
        <AddHere label={t('sheet.addStakeholderTo', { name })} onAdd={() => design.addStakeholder(id)} />
      )}
    </h2>
  )
}

function Stakeholder({ row: { element }, saysOutside }: { row: RailRow; saysOutside: boolean }) {
  const { t } = useStrings()
  const { design } = usePosterDrawing()
  const { id, name, icon } = element
  return (
    <div className="poster-party">
      <button
        type="button"
        tabIndex={-1}
        data-element-id={id}
        title={design?.keptOnRail.has(id) ? `${name}. ${t('sheet.nowAUnit')}` : name}
      >
        {icon && <PosterIcon icon={icon} size={20} wide />}
        <span className="poster-party__name">
          {name}
          {saysOutside && <small> {t('sheet.outsideWord')}</small>}
        </span>
      </button>
      <IconPress elementId={id} name={name} />
    </div>
  )
}
