import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'

import { rowAbove, rowsOfArea } from '../../lenses/sheetRows.ts'
import { useSheetParts } from '../sheetParts.ts'
import type { NamingEnd } from './NameField.tsx'

/** Names functions one after another. */
export function useNaming() {
  const { t } = useStrings()
  const { actions, author, laidOut, records, selection } = useSheetParts()
  const { naming } = selection
  const addUnder = (parentId: string) =>
    selection.made(actions.addElement({ kind: 'function', name: t('sheet.nameCapability'), parentId }))

  return {
    /** The element whose name is typed in its row. */
    namingId: author && naming?.id,
    /** Absent while nothing may be added. */
    addUnder: author && addUnder,
    /** Gives an element its name, and makes the next one or moves it under the row above, where the person asked for that. */
    endNaming(id: string, name: string, end: NamingEnd) {
      selection.endNaming()
      const element = recordsById(records.elements).get(id)
      if (!element) return
      const { parentId, kind } = element
      const isNew = naming?.fresh === true
      const above =
        isNew && end === 'under'
          ? laidOut.areas.flatMap((area) => rowAbove(rowsOfArea(area), id) ?? [])[0]
          : undefined
      const patch = {
        ...(name !== element.name && { name }),
        ...(above && { parentId: above.element.id }),
      }
      if (Object.keys(patch).length > 0) (isNew ? actions.updateNew : actions.updateElement)(id, patch)
      if (isNew && end === 'next' && kind === 'function' && parentId !== undefined) addUnder(parentId)
    },
  }
}
