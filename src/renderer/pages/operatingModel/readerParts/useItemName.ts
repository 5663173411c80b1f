import { editText } from '../edits/fieldEdits.ts'
import type { OperatingItem } from '../operatingModel.ts'
import { useOperating } from '../operatingParts.ts'

/** The name of a record, which may be changed where it stands. */
export function useItemName({ kind, item: { id, name } }: OperatingItem) {
  const { naming, readOnly, write } = useOperating()
  return {
    name,
    nameOf: id,
    ...(!readOnly && {
      onRename: (next: string) => void write(editText(kind, id, 'name', next)),
      renameRequest: naming?.id === id ? naming.request : undefined,
      renameAtOnce: true,
    }),
  }
}
