/** A scale on which the organisation rates its functions. */
export interface AspectScale {
  readonly key: string
  readonly label: string
  readonly min: number
  readonly max: number
  readonly code?: string
}
