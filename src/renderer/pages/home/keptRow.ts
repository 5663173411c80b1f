import type { HomeRow } from './HomeList.tsx'
import type { KeptPage } from './useKeptPages.tsx'

export function keptRow({ page, label, icon, fact, end, guide, testId, open }: KeptPage): HomeRow {
  return { id: page, icon, name: label, fact, end, guide, testId, open }
}
