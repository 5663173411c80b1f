/** What a step did, as a text key with its values. */
export interface ActivityLine {
  readonly key: string
  readonly name?: string
  readonly count?: number
  readonly to?: string
  readonly asOf?: string
  readonly typeKey?: string
  readonly from?: string
}
