import { useState } from 'react'

import { PANEL_HELP } from '#renderer/kit/guide/helpTopics.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Panel } from '#renderer/kit/panels/Panel.tsx'
import { RowSet } from '#renderer/kit/propertyRows/RowSet.tsx'
import { MoreMenu } from '#renderer/kit/surfaces/MoreMenu.tsx'
import type { Translate } from '#shared/words/interpolate.ts'

import { useTabPer } from '../useTabPer.ts'
import { ConnectionAppearance, routeFacts } from './ConnectionAppearance.tsx'
import type { ConnectionInspectorProps } from './connectionProps.ts'
import { lineEndsWords } from './lineEndsWords.ts'
import { connectionRows } from './lineRows.tsx'

/** The panel of the one line that is selected on a board. */
export function ConnectionInspector(props: ConnectionInspectorProps) {
  const { t, language } = useStrings()
  const { connection: line, model, readOnly, actions, onRequestDelete, onOpenLanding } = props
  const { id } = line
  const [tab, setTab] = useTabPer(id)
  const [help, setHelp] = useState<string>()
  const nameOf = (elementId: string) => model.elements.find((each) => each.id === elementId)?.name ?? '?'
  const remove = () => (onRequestDelete ?? actions.deleteConnection)(id)

  return (
    <Panel
      helpAt={PANEL_HELP.connection}
      kind={t('section.connection')}
      name={lineEndsWords(line, nameOf)}
      facts={factsOf(props, t)}
      actions={
        !readOnly && (
          <MoreMenu
            size="small"
            label={t('inspector.more')}
            items={[{ label: t('route.deleteConnection'), final: true, onSelect: remove }]}
          />
        )
      }
      tabs={[
        { value: 'properties', label: t('inspector.properties') },
        { value: 'appearance', label: t('tab.appearance') },
      ]}
      tab={tab}
      onTab={setTab}
      help={help}
    >
      {tab === 'appearance' ? (
        <ConnectionAppearance key={id} props={props} onHelp={setHelp} />
      ) : (
        <RowSet
          key={id}
          surface="panel"
          readOnly={readOnly}
          onHelp={setHelp}
          rows={connectionRows({
            line,
            model,
            nameOf,
            update: (patch) => actions.updateConnection(id, patch),
            onOpenLanding,
            language,
            t,
          })}
        />
      )}
    </Panel>
  )
}

function factsOf(props: ConnectionInspectorProps, t: Translate): string {
  const { certainty } = props.connection
  const { status, bends } = routeFacts(props)
  return [
    certainty && t(`certainty.${certainty}`),
    status !== 'none' && t(`route.${status}`),
    bends > 0 && t(bends === 1 ? 'route.bendsOne' : 'route.bendsOther', { count: bends }),
  ]
    .filter(Boolean)
    .join(' · ')
}
