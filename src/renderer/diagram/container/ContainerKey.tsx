import { useMemo } from 'react'

import { KeyStrip } from '#renderer/kit/keyStrip/KeyStrip.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { today } from '#renderer/model/kinds/storedDays.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'

import { statusKey } from '../canvas/BoardKey.tsx'
import { KeyPanel } from '../canvas/KeyPanel.tsx'
import { marksShown } from '../cards/marksShown.ts'
import { NOTATION_LABEL, notationShown } from './notation.ts'

interface ContainerKeyProps {
  readonly model: StoredModel
  readonly diagram: StoredDiagram
  readonly showDeployment: boolean
  readonly showStatus: boolean
}

/** What the boxes and lines of a container board stand for, as far as it draws them. */
export function ContainerKey({ model, diagram, showDeployment, showStatus }: ContainerKeyProps) {
  const { t } = useStrings()
  const day = diagram.asOf ?? today()
  const { notation, marks } = useMemo(
    () => ({
      notation: notationShown(model, diagram, { day, showDeployment }),
      marks: marksShown(model, diagram, day),
    }),
    [model, diagram, day, showDeployment],
  )
  const { values = [], note } = showStatus ? statusKey(marks, t) : {}
  return (
    <KeyPanel>
      <KeyStrip
        foldable
        all
        dataGuide="board.key"
        testId="container-key"
        values={[
          ...notation.map((kind) => ({
            id: kind,
            label: t(NOTATION_LABEL[kind]),
            sample: <i className="bk-sample" data-kind={kind} />,
          })),
          ...values,
        ]}
        note={note}
      />
    </KeyPanel>
  )
}
