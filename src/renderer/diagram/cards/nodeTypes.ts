import type { NodeTypes } from '@xyflow/react'

import type { BoardNodeType } from '../items/boardItems.ts'
import { ActorNode } from './ActorNode.tsx'
import { ApplicationBoundaryNode } from './ApplicationBoundaryNode.tsx'
import { ApplicationCardNode } from './ApplicationCardNode.tsx'
import { boardCard } from './boardCard.ts'
import { ComponentNode } from './ComponentNode.tsx'
import { ExternalSystemNode } from './ExternalSystemNode.tsx'
import { InputChannelNode } from './InputChannelNode.tsx'
import { ManagementToolNode } from './ManagementToolNode.tsx'

/** How the canvas draws each type of card. */
export const nodeTypes = {
  actor: boardCard(ActorNode),
  application: boardCard(ApplicationCardNode),
  applicationBoundary: boardCard(ApplicationBoundaryNode),
  component: boardCard(ComponentNode),
  externalSystem: boardCard(ExternalSystemNode),
  inputChannel: boardCard(InputChannelNode),
  managementTool: boardCard(ManagementToolNode),
} satisfies NodeTypes & Record<BoardNodeType, unknown>
