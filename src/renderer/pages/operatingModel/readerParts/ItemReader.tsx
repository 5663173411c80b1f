import type { OperatingItem } from '../operatingModel.ts'
import { RoleReader } from '../readers/RoleReader.tsx'
import { UnitTypeReader } from '../readers/UnitTypeReader.tsx'
import { ResponsibilityReader } from '../responsibilities/ResponsibilityReader.tsx'

interface ItemReaderProps {
  readonly item: OperatingItem
  readonly part: string | undefined
  readonly onOpenSlot: (at: number) => void
}

export function ItemReader({ item, part, onOpenSlot }: ItemReaderProps) {
  switch (item.kind) {
    case 'unitType':
      return <UnitTypeReader type={item.item} onOpenSlot={onOpenSlot} />
    case 'role':
      return <RoleReader role={item.item} part={part} />
    case 'responsibility':
      return <ResponsibilityReader responsibility={item.item} />
  }
}
