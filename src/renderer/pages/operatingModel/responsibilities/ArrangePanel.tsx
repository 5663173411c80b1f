/*
 * Draws the panel beside the matrix in which its order is chosen and changed. The switch between
 * own order and order by name is part of the shared matrix view, so it takes effect in the matrix
 * as well. Only in own order, and only when the model may be edited, do the lists with the move
 * presses appear. Each of those presses works out its move from the model as it is at that render,
 * by group name or record id and a step.
 */
import { useRef } from 'react'

import { PANEL_HELP } from '#renderer/kit/guide/helpTopics.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Segmented } from '#renderer/kit/pages/Segmented.tsx'
import { useEscape } from '#renderer/kit/pages/useEscape.ts'
import { Panel } from '#renderer/kit/panels/Panel.tsx'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import { inOwnOrder } from '#renderer/model/organisation/ownOrder.ts'

import { groupOf } from '../edits/fieldEdits.ts'
import { moveGroup, moveResponsibility, moveRole } from '../edits/ordering.ts'
import { useOperating } from '../operatingParts.ts'
import { OrderPresses } from '../readers/OrderRow.tsx'

interface ArrangePanelProps {
  readonly width: number
  /** The group whose rows are arranged; without one, all. */
  readonly part: string | undefined
  readonly onClose: () => void
}

/** Gives the groups, rows and columns of the matrix their places. */
export function ArrangePanel({ width, part, onClose }: ArrangePanelProps) {
  const { t } = useStrings()
  const { matrixView: view, readOnly, setMatrixView } = useOperating()
  const panel = useRef<HTMLDivElement>(null)
  // The element is looked up inside a function because the ref is still null during the first
  // render. It climbs from the panel to the surrounding operating-body, so Escape is tied to that
  // wider area and not just to the panel.
  useEscape(() => panel.current?.closest('.operating-body'), onClose)
  // Changing the order spreads the old view first, so the filters on roles, groups and marks are
  // kept. The move presses are left out in order by name, where a changed own order would not
  // show.
  return (
    <div ref={panel} className="operating-beside">
      <Panel
        helpAt={PANEL_HELP.arrange}
        kind={t('operating.arrange')}
        name={t('operating.arrangeName')}
        width={width}
        dataGuide="operating.raciArrange"
        onClose={onClose}
      >
        <Segmented
          quiet
          label={t('operating.matrixOrder')}
          value={view.order}
          onChange={(order) => setMatrixView({ ...view, order })}
          options={[
            { value: 'own', label: t('operating.orderOwn') },
            { value: 'name', label: t('operating.orderName') },
          ]}
        />
        {!readOnly && view.order === 'own' && <Places part={part} />}
      </Panel>
    </div>
  )
}

/**
 * The part narrows the list of rows only. Groups and columns are listed in full whatever part is
 * shown.
 */
function Places({ part }: Pick<ArrangePanelProps, 'part'>) {
  const { t } = useStrings()
  const { model } = useOperating()
  const rows = inOwnOrder(model.responsibilities)
  // A Set keeps the first time each value turns up, so the groups follow the place of their first
  // row. Rows in the groups B, A, none, B give B and A; the rows without a group have no name to
  // be listed under and drop out.
  const groups = [...new Set(rows.map(groupOf))].filter(Boolean)
  // An empty part is a real choice, the rows without a group, so the test is against undefined. A
  // test for truthiness would show all rows instead.
  const shown = part === undefined ? rows : rows.filter((each) => groupOf(each) === part)
  return (
    <>
      <PanelSection title={t('operating.arrangeGroups')}>
        {groups.length === 0 && <p className="operating-quiet">{t('operating.arrangeNoGroups')}</p>}
        <ul className="operating-arranged">
          {groups.map((group) => (
            <li key={group}>
              {group}
              <OrderPresses group={group} move={(step) => moveGroup(model, group, step)} />
            </li>
          ))}
        </ul>
      </PanelSection>
      <PanelSection
        title={
          part === undefined
            ? t('operating.arrangeRows')
            : t('operating.arrangeRowsIn', { part: part || t('operating.noGroup') })
        }
      >
        <ul className="operating-arranged">
          {shown.map(({ id, name }) => (
            <li key={id}>
              {name}
              <OrderPresses of={name} move={(step) => moveResponsibility(model, id, step)} />
            </li>
          ))}
        </ul>
      </PanelSection>
      <PanelSection title={t('operating.arrangeColumns')}>
        <ul className="operating-arranged">
          {inOwnOrder(model.roles).map(({ id, name }) => (
            <li key={id}>
              {name}
              <OrderPresses across of={name} move={(step) => moveRole(model, id, step)} />
            </li>
          ))}
        </ul>
      </PanelSection>
    </>
  )
}
