import type { OperatingKind } from '../operatingModel.ts'

export const KIND_WORD = {
  unitType: 'operating.unitType',
  role: 'operating.role',
  responsibility: 'operating.responsibility',
} as const satisfies Readonly<Record<OperatingKind, string>>
