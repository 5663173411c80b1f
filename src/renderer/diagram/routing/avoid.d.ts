declare module 'libavoid-js' {
  export interface Freed {
    readonly __freed?: never
  }
  export interface Point extends Freed {
    x: number
    y: number
  }
  export interface Polyline {
    size(): number
    get_ps(index: number): Point
  }
  export interface Router extends Freed {
    setRoutingParameter(parameter: number, value: number): void
    setRoutingOption(option: number, on: boolean): void
    processTransaction(): boolean
  }
  export interface Pin {
    setExclusive(on: boolean): void
  }
  export interface Connector {
    displayRoute(): Polyline
  }
  type New<A extends unknown[], T> = new (...args: A) => T
  export interface Avoid {
    OrthogonalRouting: number
    shapeBufferDistance: number
    idealNudgingDistance: number
    nudgeOrthogonalSegmentsConnectedToShapes: number
    nudgeSharedPathsWithCommonEndPoint: number
    performUnifyingNudgingPreprocessingStep: number
    ConnDirUp: number
    ConnDirDown: number
    ConnDirLeft: number
    ConnDirRight: number
    Router: New<[flags: number], Router>
    Point: New<[x: number, y: number], Point>
    Rectangle: New<[topLeft: Point, bottomRight: Point], Freed>
    ShapeRef: New<[router: Router, polygon: Freed], Freed>
    ShapeConnectionPin: New<
      [
        shape: Freed,
        classId: number,
        x: number,
        y: number,
        proportional: boolean,
        inside: number,
        directions: number,
      ],
      Pin
    >
    ConnEnd: New<[point: Point] | [shape: Freed, classId: number], Freed>
    ConnRef: New<[router: Router, source: Freed, target: Freed], Connector>
    destroy(value: Freed): void
  }
  export const AvoidLib: {
    avoidLib: Avoid | undefined
    load(file?: string): Promise<void>
    getInstance(): Avoid
  }
}
