import './inspector.css'
import { PANEL_HELP } from '#renderer/kit/guide/helpTopics.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Panel } from '#renderer/kit/panels/Panel.tsx'
import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import { fieldEdit } from '#renderer/model/commands/command.ts'
import { shortDescription } from '#renderer/model/documents/shortDescription.ts'
import { DescriptionPress } from '#renderer/records/documents/DescriptionPress.tsx'
import { DefinedElsewhere } from '#renderer/records/scopeFields/DefinedElsewhere.tsx'
import { useOpenDocumentation } from '#renderer/session/useOpenDocumentation.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'

import { ActorFields } from './ActorFields.tsx'
import { FunctionBlocks } from './blocks/FunctionBlocks.tsx'
import { kindWord, pathOf } from './elementWords.ts'
import { type Inspected, InspectedContext, isOwned, useInspected } from './inspected.ts'
import { LaneField } from './LaneField.tsx'
import { LifecycleFold } from './LifecycleFold.tsx'
import { PlaceFold } from './PlaceFold.tsx'
import { RemoveElement } from './RemoveElement.tsx'

interface FunctionInspectorProps {
  readonly inspected: Inspected
  /** In pixels. */
  readonly width: number
  /** Another value asks to open the name. */
  readonly nameRequest?: number | undefined
  readonly onRename: (name: string) => void
}

/** All that is said of a function, a step or a stakeholder, beside a sheet or a map. */
export function FunctionInspector({ inspected, width, nameRequest, onRename }: FunctionInspectorProps) {
  const { t } = useStrings()
  const { element, owner, readOnly, records, select } = inspected
  const { id, kind, name } = element
  const openDocumentation = useOpenDocumentation(useScopeSession())
  return (
    <InspectedContext value={inspected}>
      <Panel
        key={id}
        nameOf={id}
        kind={t(kindWord(element, records.elements))}
        name={name}
        facts={pathOf(element, records.elements)}
        helpAt={PANEL_HELP.function}
        dataGuide="sheet.inspector"
        width={width}
        onClose={() => select(undefined)}
        onRename={readOnly || isOwned(inspected, 'name') ? undefined : onRename}
        renameRequest={nameRequest}
        renameAtOnce
        status={owner && <DefinedElsewhere owner={owner} readOnly={readOnly} />}
        actions={
          <PanelLink label={t('sheet.openPage', { name })} onPress={() => openDocumentation(id)}>
            {t('sheet.pageLink')}
          </PanelLink>
        }
      >
        {kind === 'function' && <FunctionBlocks />}
        {kind === 'step' && <LaneField />}
        {kind === 'actor' && <ActorFields />}
        <Description />
        <LifecycleFold />
        <PlaceFold />
        {!readOnly && <RemoveElement />}
      </Panel>
    </InspectedContext>
  )
}

function Description() {
  const { t } = useStrings()
  const inspected = useInspected()
  const { actions, element, readOnly } = inspected
  const { id, description = '' } = element
  const isLocked = readOnly || isOwned(inspected, 'description')
  if (isLocked && description === '') return null
  return (
    <PanelSection>
      <DescriptionPress
        text={description}
        summary={shortDescription(description)}
        locked={isLocked}
        addLabel={t('sheet.addDescription')}
        onChange={(text) =>
          actions.updateElement(id, { description: text || undefined }, fieldEdit(id, 'description'))
        }
      />
    </PanelSection>
  )
}
