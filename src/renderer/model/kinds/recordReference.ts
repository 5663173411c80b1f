/** Names a record of the same scope by its kind and id. */
export interface RecordReference {
  readonly kind: string
  readonly id: string
}
