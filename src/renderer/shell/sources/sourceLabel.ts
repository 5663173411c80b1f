import type { Translate } from '#shared/words/interpolate.ts'

import type { SourceDescriptor } from './providerParts.ts'
import type { SourceChip } from './sourceProvider.ts'

/** Tells one place of work from all others, as one person has it; what they keep of a place is kept under it. */
export function sourceKey({
  provider,
  key,
  account,
}: Pick<SourceDescriptor, 'account' | 'key' | 'provider'>): string {
  return account === undefined ? `${provider}:${key}` : `${provider}:${key}#${account}`
}

/** What the place of work is called: as it says itself, by its own name, or else by its kind. */
export function sourceLabel(
  { name }: SourceDescriptor,
  s: Translate,
  chip?: SourceChip,
  labelKey?: string,
): string {
  return chip?.label ?? (name || (labelKey === undefined ? '' : s(labelKey)))
}

/** The text key that says where the work is stored. */
export function sourceTipKey(describeKey?: string, chip?: SourceChip): string | undefined {
  return chip?.tip ?? describeKey
}

/** Work that is gone with the page; of an example that is as it should be. */
export function sourceIsAlarming({ provider, transient }: SourceDescriptor): boolean {
  return transient === true && provider !== 'example'
}

/** Says how the history of this place is kept. */
export function historyNote(historyNoteKey: string | undefined, s: Translate): string | undefined {
  return historyNoteKey === undefined ? undefined : s(historyNoteKey)
}
