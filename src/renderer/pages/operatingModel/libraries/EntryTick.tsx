/*
 * Ties one checkbox to the choice held by the surrounding dialog. An entry that already has a
 * record in the model shows as ticked and locked, though it is not in the ticked list.
 */
import { Tick } from '#renderer/kit/fields/Tick.tsx'

import { useOperating } from '../operatingParts.ts'
import { useChoosing } from './choosing.ts'
import { broughtFrom } from './libraryLookups.ts'

/** Chooses an entry; what the organisation has already stays ticked. */
export function EntryTick({ entry, name }: { readonly entry: string; readonly name: string }) {
  const { model } = useOperating()
  const { library, ticked, tick } = useChoosing()
  const isStanding = broughtFrom(model, library, entry) !== undefined
  return (
    <Tick
      label={name}
      checked={isStanding || ticked.includes(entry)}
      disabled={isStanding}
      onChange={(isOn) => tick(entry, isOn)}
    />
  )
}
