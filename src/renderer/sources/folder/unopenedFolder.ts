import { listeners } from '#shared/listeners.ts'

const changed = listeners()
let name: string | undefined

/** The name of the folder that an earlier page worked in and this one could not open by itself. */
export const unopenedFolder = {
  now: () => name,
  say(folder: string | undefined) {
    name = folder
    changed.tell()
  },
  on: changed.add,
}
