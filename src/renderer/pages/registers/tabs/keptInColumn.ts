import type { RegisterRecord } from '#renderer/model/registers/registerRecords.ts'

import type { RegisterColumn } from './registerTab.ts'
import type { RegisterWords } from './registerWords.ts'

export function keptInColumn({ t, keptIn }: RegisterWords, guide: string): RegisterColumn<RegisterRecord> {
  return {
    id: 'master',
    label: t('register.colMaster'),
    guide,
    cell: keptIn,
    sortKey: keptIn,
    groupOf: keptIn,
  }
}
