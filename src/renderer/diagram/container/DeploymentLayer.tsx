import './container.css'
import { useNodes, ViewportPortal } from '@xyflow/react'

import { expandRect, type Rect, unionRects } from '#renderer/geometry/rectangles.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { PlatformTree } from '#renderer/model/elements/hosting.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { deploymentBoxes } from '#renderer/model/technology/deploymentBoxes.ts'

import type { BoardNode } from '../items/boardItems.ts'
import { rectOfNode } from '../items/rectOfNode.ts'

/** A box holds those within it with their names, so that none reaches out of another. */
const LABEL_ROOM = 20
const INNERMOST = 10
const STEP = 12

interface DeploymentLayerProps {
  readonly model: StoredModel
  readonly diagram: StoredDiagram
  readonly platformTree?: PlatformTree | undefined
}

/** The places on which the containers of an application run, around these. */
export function DeploymentLayer({ model, diagram, platformTree }: DeploymentLayerProps) {
  const { t } = useStrings()
  const cards = new Map<string, Rect>(useNodes<BoardNode>().map((node) => [node.id, rectOfNode(node)]))
  const boxes = deploymentBoxes(model, diagram, [...cards.keys()], platformTree)
  const deepest = Math.max(0, ...boxes.map(({ depth }) => depth))
  return (
    <ViewportPortal>
      {boxes.map(({ id, name, depth, memberIds }) => {
        const members = unionRects(memberIds.flatMap((member) => cards.get(member) ?? []))
        if (!members) return null
        const within = deepest - depth
        const { x, y, width, height } = expandRect(members, INNERMOST + within * STEP)
        const above = (within + 1) * LABEL_ROOM
        return (
          <div
            key={id}
            className="bk-deployment"
            data-testid="bk-deployment-box"
            data-platform={id}
            data-nested={depth > 0 || undefined}
            style={{ left: x, top: y - above, width, height: height + above, zIndex: depth - 20 }}
          >
            <span className="bk-deployment__name">
              {name} <small>[{t('kind.platform')}]</small>
            </span>
          </div>
        )
      })}
    </ViewportPortal>
  )
}
