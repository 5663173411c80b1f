import type { Point, Rect } from '#renderer/geometry/rectangles.ts'

/** A process as its picture shows it. */
export interface BpmnDrawing {
  /** In the order in which they are drawn. */
  readonly shapes: readonly BpmnShape[]
  readonly edges: readonly BpmnEdge[]
  readonly bounds: Rect
}

export interface BpmnShape extends ShapeForm {
  readonly id: string
  readonly bounds: Rect
  /** Where the diagram puts the name. */
  readonly label?: Rect
  readonly name?: string
}

/** What is drawn for an element of a process. */
export interface ShapeForm {
  readonly kind:
    | 'participant'
    | 'lane'
    | 'group'
    | 'subProcess'
    | 'task'
    | 'event'
    | 'gateway'
    | 'dataObject'
    | 'dataStore'
    | 'annotation'
    | 'unknown'
  /** A pool or lane that runs downwards. */
  readonly vertical?: boolean
  /** A sub-process that shows what is in it. */
  readonly expanded?: boolean
  readonly taskType?: string
  readonly gatewayType?: 'exclusive' | 'parallel' | 'inclusive' | 'eventBased' | 'complex'
  readonly eventPosition?: 'start' | 'end' | 'intermediate' | 'boundary'
  readonly eventTrigger?: EventTrigger
  readonly throwing?: boolean
}

export type EventTrigger =
  | 'message'
  | 'timer'
  | 'error'
  | 'signal'
  | 'terminate'
  | 'conditional'
  | 'escalation'

export interface BpmnEdge {
  readonly id: string
  readonly kind: 'sequence' | 'message' | 'association' | 'dataAssociation'
  /** At least two. */
  readonly waypoints: readonly Point[]
  readonly label?: Rect
  readonly name?: string
  /** The way that is taken when no condition holds. */
  readonly isDefault?: boolean
  readonly conditional?: boolean
  readonly directed?: boolean
}
