import { useState } from 'react'

import type { Zone } from '#renderer/geometry/boardLimits.ts'
import type { Point } from '#renderer/geometry/rectangles.ts'
import { zoneForPoint } from '#renderer/geometry/zones.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { SurfacePopover } from '#renderer/kit/surfaces/SurfacePopover.tsx'
import { placedNodes } from '#renderer/model/kinds/placements.ts'

import { DiagramCanvas } from '../canvas/DiagramCanvas.tsx'
import { useEditor } from '../editorShell/editorContext.ts'
import { selectDomainGroup } from '../edits/boardSelection.ts'
import { isGroupNameTaken } from '../edits/domainGroupEdits.ts'
import { LabelSpread } from '../lines/LabelSpread.tsx'
import { DomainGroupLayer } from './DomainGroupLayer.tsx'
import { GroupColourPopover } from './GroupColourPopover.tsx'
import { TidySettingsPanel } from './TidySettingsPanel.tsx'
import { ZoneLayer } from './ZoneLayer.tsx'

/** In pixels of the screen: a label further away would seem to belong to another line. */
const LABEL_MOVE_AT_MOST = 40

type GroupPopover = { readonly groupId: string; readonly screen: Point }

/** A board of the landscape: a sheet of bands around groups of applications. */
export function Layer7Canvas() {
  const { t } = useStrings()
  const { state, diagram, readOnly, panel, view, layout, props } = useEditor()
  const { actions, selection } = state
  const geometry = diagram.geometry ?? {}
  const [dropZone, setDropZone] = useState<Zone>()
  const [colouring, setColouring] = useState<GroupPopover>()
  const [tidying, setTidying] = useState<GroupPopover>()
  const [renameRequest, setRenameRequest] = useState<{ readonly groupId: string }>()
  const groupOf = (groupId: string) => diagram.groups?.find(({ id }) => id === groupId)

  const rename = (groupId: string, said: string) => {
    if (isGroupNameTaken(diagram, groupId, said)) {
      props.notify?.(t('group.nameTaken', { name: said.trim() }), 'error')
    } else actions.renameDomainGroup(groupId, said)
  }

  return (
    <DiagramCanvas
      groups={{
        colour: (groupId, screen) => setColouring({ groupId, screen }),
        rename: (groupId) => setRenameRequest({ groupId }),
        tidy: (groupId, screen) => setTidying({ groupId, screen }),
      }}
      onPaletteDragOver={(point) => setDropZone(point && zoneForPoint(point, geometry))}
    >
      <LabelSpread maxMove={LABEL_MOVE_AT_MOST} />
      <ZoneLayer
        geometry={geometry}
        readOnly={readOnly}
        dropZone={dropZone}
        onZoneResize={actions.setZoneSize}
        onCanvasResize={actions.setCanvasSize}
      />
      <DomainGroupLayer
        boxes={diagram.geometry?.groups ?? []}
        cards={placedNodes(diagram)}
        groups={diagram.groups ?? []}
        selected={selection.domainGroups}
        readOnly={readOnly}
        onSelect={(id) => panel.choose(selectDomainGroup(id))}
        onMove={actions.moveDomainGroup}
        onResize={actions.setDomainGroupBox}
        onRename={rename}
        renameRequest={renameRequest}
      />
      {colouring && (
        <GroupColourPopover
          group={groupOf(colouring.groupId)}
          at={colouring.screen}
          onColour={actions.setDomainGroupColor}
          onClose={() => setColouring(undefined)}
        />
      )}
      {tidying && (
        <SurfacePopover
          open
          onClose={() => setTidying(undefined)}
          anchorReference="anchorPosition"
          anchorPosition={{ left: tidying.screen.x, top: tidying.screen.y }}
        >
          <TidySettingsPanel
            options={view.groupTidyOptions}
            onChange={view.setGroupTidyOptions}
            applyLabel={t('group.tidyApply', { name: groupOf(tidying.groupId)?.name || tidying.groupId })}
            onApply={() => {
              void layout.handleTidyGroup(tidying.groupId)
              setTidying(undefined)
            }}
          />
        </SurfacePopover>
      )}
    </DiagramCanvas>
  )
}
