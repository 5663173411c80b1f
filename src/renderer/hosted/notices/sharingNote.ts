import { browserStorage, type KeyValueStore } from '#renderer/host/browserStorage.ts'
import { listeners } from '#shared/listeners.ts'

export interface SharingNoteSettings {
  readonly origin: string
  subject(): string | undefined
  /** Nothing while this is not known yet. */
  administrator(): boolean | undefined
  /** With whom feedback is shared. */
  sharing(): string | undefined
  /** Whether the board has said so. */
  boardRead(): boolean
  readonly storage?: Pick<KeyValueStore, 'getItem' | 'setItem'> | undefined
}

/** The note that tells an administrator once that feedback is shared with people. */
export interface SharingNote {
  due(): boolean
  seen(): void
  /** It is due, or may still be: whatever else offers itself waits. */
  asking(): boolean
  onChange(listener: () => void): () => void
}

export function sharingNote(settings: SharingNoteSettings): SharingNote {
  const { origin, subject, administrator, sharing, boardRead, storage = browserStorage() } = settings
  const changed = listeners()
  const key = () => `tolmar.hosted.sharingNote:${origin} ${subject() ?? ''}`

  function wasSeen(): boolean {
    try {
      return storage?.getItem(key()) != null
    } catch {
      return false
    }
  }

  const isForThem = () => administrator() === true && !wasSeen()
  return {
    due: () => isForThem() && sharing() === 'people',
    seen() {
      try {
        storage?.setItem(key(), '1')
      } catch {
        // It is told once more.
      }
      changed.tell()
    },
    asking: () => administrator() === undefined || (isForThem() && (!boardRead() || sharing() === 'people')),
    onChange: changed.add,
  }
}
