import type { SourceDescriptor } from '#renderer/shell/sources/providerParts.ts'
import type { SourceChip } from '#renderer/shell/sources/sourceProvider.ts'
import type { Translate } from '#shared/words/interpolate.ts'

/** What a source is called where a person reads it. */
export function sourceLabel(
  { name }: SourceDescriptor,
  s: Translate,
  chip?: SourceChip,
  labelKey?: string,
): string {
  return chip?.label ?? (labelKey ? s(labelKey, { name }) : name)
}

export function sourceTipKey(describeKey?: string, chip?: SourceChip): string | undefined {
  return chip?.tip ?? describeKey
}

/** Whether the work is gone with the page, which a person must see. */
export function sourceIsAlarming({ transient }: SourceDescriptor): boolean {
  return transient === true
}
