import { useState } from 'react'

import { same } from '#renderer/model/lists/sameData.ts'

/** What is to change of a record. Only a field that a record can lack can be taken away. */
export type Changes<Kept> = {
  readonly [Field in keyof Kept]?: undefined extends Kept[Field] ? Kept[Field] | undefined : Kept[Field]
}

/** A record while it is written, and what by then differs from the one that somebody began with. */
export function useRecordDraft<Kept extends object>(record: Kept) {
  const [written, setWritten] = useState<Changes<Kept>>({})
  const differs = ([field, value]: [string, unknown]) => !same(value ?? '', record[field as keyof Kept] ?? '')
  return {
    draft: { ...record, ...written } as Kept,
    changes: Object.fromEntries(Object.entries(written).filter(differs)) as Changes<Kept>,
    write: (next: Changes<Kept>) => setWritten((held) => ({ ...held, ...next })),
  }
}
