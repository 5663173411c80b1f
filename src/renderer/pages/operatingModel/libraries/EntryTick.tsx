import { useOperating } from '../operatingParts.ts'
import { Tick } from '../readerParts/Tick.tsx'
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
