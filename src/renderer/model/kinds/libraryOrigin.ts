/** The entry of a built-in library from which a record was made, or for which it stands. */
export interface LibraryOrigin {
  readonly library: string
  readonly entry: string
  readonly version: string
  readonly language: string
}

export interface MadeFromLibrary extends LibraryOrigin {
  /** The name that a person chose in place of the library's. */
  readonly name?: string
}
