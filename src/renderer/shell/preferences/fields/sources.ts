export interface SourceFields {
  /** When a working file was last saved, as ISO text, by source. */
  readonly copiesSaved?: Readonly<Record<string, unknown>>
  /** The folder to open again at the next start. */
  readonly workingDirectory?: string
  readonly adoptingFolders?: readonly string[]
  readonly adoptedFolders?: readonly string[]
  readonly declinedFolders?: readonly string[]
  /** `adoptedFolders` under the name that earlier versions read. */
  readonly migratedFolders?: readonly string[]
  /** Named by earlier versions; only ever taken away. */
  readonly lastProject?: string
}
