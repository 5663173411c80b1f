import { COMPATIBILITY, type SpokenVersions } from '#shared/protocol/protocolVersions.ts'

import { type Lack, type OlderServer, SERVED_BEFORE } from './servedBefore.ts'

/** What is spoken with a server, and what is held back from it. */
export interface SpokenLanguage extends SpokenVersions {
  readonly lacks: readonly Lack[]
}

export const AS_OURSELVES: SpokenLanguage = { ...COMPATIBILITY, lacks: [] }

/** How to speak to a server that says this of itself; nothing where it cannot be spoken to. */
export function speakingTo(
  server: Partial<SpokenVersions>,
  ours: SpokenVersions = COMPATIBILITY,
  served: readonly OlderServer[] = SERVED_BEFORE,
): SpokenLanguage | undefined {
  const isSpoken = ({ generation, folderFormat }: SpokenVersions) =>
    generation === server.generation && folderFormat === server.folderFormat
  if (isSpoken(ours)) return { ...ours, lacks: [] }

  const older = served.filter(({ generation }) => generation < ours.generation)
  const from = older.findIndex(isSpoken)
  const row = older[from]
  if (!row) return undefined
  const { generation, folderFormat } = row
  return { generation, folderFormat, lacks: older.slice(from).flatMap(({ lacks }) => lacks) }
}
