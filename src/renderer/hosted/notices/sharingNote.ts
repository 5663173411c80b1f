/*
 * Decides whether an administrator is still to be told that people read the feedback, and
 * remembers per server and account that it was told. Each answer is worked out afresh from the
 * standing, the feedback and the storage, so no copy can go stale.
 */
import { browserStorage, type KeyValueStore } from '#renderer/host/browserStorage.ts'
import { listeners } from '#shared/listeners.ts'
import { accountOf } from '#shared/protocol/accountOf.ts'

import type { FeedbackClient } from '../feedback/feedbackClient.ts'
import type { SignedIn } from '../signIn/signedIn.ts'

export interface SharingNoteSettings {
  readonly origin: string
  readonly signedIn: Pick<SignedIn, 'standing'>
  readonly feedback: Pick<FeedbackClient, 'now' | 'state'>
  readonly storage?: Pick<KeyValueStore, 'getItem' | 'setItem'> | undefined
}

/** The note that tells an administrator once that feedback is shared with people. */
export interface SharingNote {
  due(): boolean
  seen(): void
  /** It is due, or may still be: whatever else offers itself waits. */
  asking(): boolean
  /**
   * Only seen() tells these listeners; a change of the standing or the feedback is not announced
   * here.
   */
  onChange(listener: () => void): () => void
}

export function sharingNote(settings: SharingNoteSettings): SharingNote {
  const { origin, signedIn, feedback, storage = browserStorage() } = settings
  const changed = listeners()
  const person = () => {
    const standing = signedIn.standing()
    return standing.asked ? standing.who : undefined
  }
  const key = () => `tolmar.hosted.sharingNote:${origin} ${accountOf(person())}`

  function wasSeen(): boolean {
    try {
      // The loose comparison also covers a missing storage: undefined counts as not seen, so the
      // note stays due even after seen().
      return storage?.getItem(key()) != null
    } catch {
      return false
    }
  }

  const isForThem = () => person()?.role === 'administrator' && !wasSeen()
  const isShared = () => feedback.now()?.sharing === 'people'
  return {
    due: () => isForThem() && isShared(),
    seen() {
      try {
        storage?.setItem(key(), '1')
      } catch {
        // It is told once more.
      }
      changed.tell()
    },
    // True while the standing is not known, and for an administrator who has not seen the note
    // while the feedback is unknown. Once both are known it agrees with due().
    asking: () =>
      !signedIn.standing().asked || (isForThem() && (feedback.state() === 'unknown' || isShared())),
    onChange: changed.add,
  }
}
