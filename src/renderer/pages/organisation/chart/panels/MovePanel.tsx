import './chartPanels.css'
import { Button } from '#renderer/kit/buttons/Button.tsx'
import { PANEL_HELP } from '#renderer/kit/guide/helpTopics.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Panel } from '#renderer/kit/panels/Panel.tsx'

import { AlongFields, ParentField } from '../../units/moving/MoveUnitDialog.tsx'
import type { MovePlan } from '../../units/moving/useMovePlan.ts'
import { WhatItDoes } from '../../units/moving/WhatItDoes.tsx'

interface MovePanelProps {
  readonly move: MovePlan
  readonly onClose: () => void
}

/** Where a unit goes, which may also be pressed on the chart, and what that does. */
export function MovePanel({ move, onClose }: MovePanelProps) {
  const { t } = useStrings()
  const { here, unitId, current, ready, busy, said } = move
  return (
    <Panel
      kind={t('unitMove.panelKind')}
      name={t('unitMove.panelName', { name: here.name(unitId) })}
      helpAt={PANEL_HELP.move}
      dataGuide="chart.moveUnit"
      facts={
        current === undefined ? t('unitMove.atTopNow') : t('unitMove.sitsNow', { parent: here.name(current) })
      }
      onClose={onClose}
    >
      <div className="chart-move">
        <ParentField move={move} onEscape={onClose} />
        <WhatItDoes move={move} />
        {move.beside.length > 0 && (
          <details>
            <summary>{t('unitMove.along')}</summary>
            <div className="unit-along">
              <AlongFields move={move} />
            </div>
          </details>
        )}
        {said && (
          <p role="status" className="unit-warn" data-tone="bad">
            {said}
          </p>
        )}
        <footer>
          <Button onClick={onClose}>{t('unitMove.cancel')}</Button>
          <Button
            variant="primary"
            working={busy}
            reason={ready || busy ? undefined : t('unitMove.pickFirst')}
            onClick={() => void move.move()}
          >
            {t('unitMove.move')}
          </Button>
        </footer>
      </div>
    </Panel>
  )
}
