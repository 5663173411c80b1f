import { useMemo } from 'react'

import { KeyStrip } from '#renderer/kit/keyStrip/KeyStrip.tsx'
import type { KeyStripValue } from '#renderer/kit/keyStrip/keyValues.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { today } from '#renderer/model/kinds/storedDays.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { statusValues } from '../canvas/BoardKey.tsx'
import { KeyPanel } from '../canvas/KeyPanel.tsx'
import { badgeLegend } from '../cards/badgeLegend.ts'
import { drawnKinds } from './drawnKinds.ts'

interface ContainerKeyProps {
  readonly model: StoredModel
  readonly diagram: StoredDiagram
  readonly showDeployment: boolean
  readonly showStatus: boolean
}

/** What the boxes and lines of a container board stand for, as far as it draws them. */
export function ContainerKey({ model, diagram, showDeployment, showStatus }: ContainerKeyProps) {
  const { t } = useStrings()
  const drawn = useMemo(() => drawnKinds(model, diagram, diagram.asOf ?? today()), [model, diagram])
  const columns = showStatus ? badgeLegend(diagram).columns : []
  return (
    <KeyPanel>
      <KeyStrip
        foldable
        all
        dataGuide="board.key"
        testId="container-key"
        values={[
          ...containerKeyValues(drawn, t, showDeployment),
          ...(columns.length > 0 ? statusValues(diagram, t) : []),
        ]}
        note={
          columns.length > 0
            ? t('board.keyColumns', { columns: columns.map(({ label }) => label).join(', ') })
            : undefined
        }
      />
    </KeyPanel>
  )
}

function containerKeyValues(
  drawn: ReturnType<typeof drawnKinds>,
  t: Translate,
  deployment: boolean,
): KeyStripValue[] {
  const values = [
    { id: 'container', label: t('key.container'), stands: drawn.has('container') },
    { id: 'store', label: t('key.store'), stands: drawn.has('store') },
    { id: 'application', label: t('key.application'), stands: drawn.has('application') },
    { id: 'person', label: t('key.person'), stands: drawn.has('person') },
    { id: 'platform', label: t('key.platform'), stands: drawn.has('platform') },
    { id: 'boundary', label: t('key.boundary'), stands: true },
    { id: 'deployment', label: t('key.deployment'), stands: deployment },
    { id: 'line', label: t('key.line'), stands: drawn.has('line') },
    { id: 'unlanded', label: t('key.unlanded'), stands: drawn.has('unlanded') },
  ]
  return values
    .filter(({ stands }) => stands)
    .map(({ id, label }) => ({ id, label, sample: <i className="bk-sample" data-kind={id} /> }))
}
