import { useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { PANEL_HELP } from '#renderer/kit/guide/helpTopics.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Panel, type PanelProps } from '#renderer/kit/panels/Panel.tsx'

import { useConway } from '../conwayParts.ts'

/** The side panel of every reader, with the way back to what there is to look at. */
export function ReaderPanel({ children, ...head }: PanelProps) {
  const { t } = useStrings()
  const { choose, chosen } = useConway()
  const [collapsed, collapse] = useState(false)
  return (
    <Panel
      {...head}
      helpAt={PANEL_HELP.conway}
      dataGuide="conway.reader"
      collapsed={collapsed}
      onCollapse={collapse}
      actions={
        chosen.kind !== 'none' && (
          <Button size="small" variant="quiet" onClick={() => choose()}>
            {t('conway.all')}
          </Button>
        )
      }
    >
      {children}
    </Panel>
  )
}
