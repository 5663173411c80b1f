import { useEffect, useEffectEvent, useRef, useState } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { PreferencesPatch } from '#renderer/shell/preferences/preferences.ts'
import type { StoredPreferences } from '#renderer/shell/preferences/storedPreferences.ts'
import type { SourceScreenProps } from '#renderer/shell/sources/sourceScreens.ts'
import type { FolderAdoption, FolderOwn } from '#renderer/storage/folder/sync/folderOwn.ts'
import { reasonIn } from '#shared/words/reasonOf.ts'

import { foldersWith, mayOfferAdoption } from '../rememberedFolder.ts'
import { type AdoptionOutcome, adoptionOutcome, isWhole } from './adoptionOutcome.ts'
import { copyScopes, type CopyProgress, type CopyTally } from './copyScopes.ts'
import { leftBehind } from './leftBehind.ts'
import { holdsWork, surveyCopy } from './surveyCopy.ts'

export interface AdoptionProps extends Pick<SourceScreenProps, 'back' | 'flush' | 'preferences' | 'reread'> {
  readonly own: FolderOwn
  readonly adoption: FolderAdoption
}

type Stage =
  | { readonly at: 'closed' }
  | { readonly at: 'asking'; readonly differs: readonly string[] }
  | { readonly at: 'copying'; readonly progress?: CopyProgress }
  | ({ readonly at: 'said'; readonly isFailure: boolean } & AdoptionOutcome)

const CLOSED: Stage = { at: 'closed' }

/** Offers once to copy the browser's work into a folder that was just chosen, and follows the copy to its end. */
export function useFolderAdoption({ own, adoption, preferences, reread, flush, back }: AdoptionProps) {
  const { t } = useStrings()
  const { from, into, check, root, name } = adoption
  const [stage, setStage] = useState<Stage>(CLOSED)
  const copy = useRef<AbortController>(undefined)
  const report = (cause: unknown) => own.report('migration', cause)
  const remember = (change: (stored: StoredPreferences) => PreferencesPatch) => preferences.write(change)

  const differing = useEffectEvent(async () => {
    if (!mayOfferAdoption(preferences.read(), root) || !(await holdsWork(from))) return undefined
    const { differs } = await surveyCopy(from, into).catch((cause: unknown) => {
      report(cause)
      return { differs: [] }
    })
    return differs
  })
  useEffect(() => {
    let isThere = true
    differing().then(
      (differs) => isThere && differs && setStage({ at: 'asking', differs }),
      (cause: unknown) => own.report('migration', cause),
    )
    return () => {
      isThere = false
      copy.current?.abort()
      copy.current = undefined
    }
  }, [own])

  async function copyAll() {
    const stopping = new AbortController()
    copy.current = stopping
    setStage({ at: 'copying' })
    remember((stored) => ({ adoptingFolders: foldersWith(stored, 'adoptingFolders', root) }))
    try {
      await flush()
      const onProgress = (progress: CopyProgress) => setStage({ at: 'copying', progress })
      finished(await copyScopes(from, into, { signal: stopping.signal, onProgress, check }))
    } catch (cause) {
      report(cause)
      const lines = [t('folder.adoptFailed', { message: reasonIn(cause, t) })]
      end({ title: t('folder.adoptFailedTitle'), lines, again: true }, { isFailure: true, mayGoBack: true })
    }
  }

  function finished(tally: CopyTally) {
    const [isAll, outcome] = [isWhole(tally), adoptionOutcome(tally, name, t)]
    const { scopes, already, kept, failed, unread, unlike, failures } = tally
    const counts = `copied ${scopes} scopes, already ${already}, kept ${kept}, failed ${failed}`
    own.note(isAll ? 'info' : 'warn', 'migration', `${counts}, unread ${unread}, unlike ${unlike.length}`)
    for (const { cause } of failures) report(cause)

    if (isAll) {
      remember((stored) => ({
        adoptedFolders: foldersWith(stored, 'adoptedFolders', root),
        migratedFolders: foldersWith(stored, 'migratedFolders', root),
      }))
    } else if (!outcome.again) {
      decline()
    }
    end(outcome, { isFailure: false, mayGoBack: !isAll })
  }

  /** Work that did not come along whole goes on where all of it is, if there is a way back. */
  function end(outcome: AdoptionOutcome, how: { isFailure: boolean; mayGoBack: boolean }) {
    const { title, lines } = outcome
    const { isFailure } = how
    const kept = t('folder.adoptBrowserKept')
    if (how.mayGoBack && back) {
      // Whoever has opened another place meanwhile stays there.
      if (!copy.current) return
      const others = lines.filter((line) => line !== kept)
      leftBehind.say({ title, lines: [...others, t('folder.adoptStaying')], isFailure })
      back()
      return
    }
    remember((stored) => ({ adoptingFolders: foldersWith(stored, 'adoptingFolders', root, false) }))
    reread()
    setStage({ ...outcome, at: 'said', isFailure, lines: isFailure ? [...lines, kept] : lines })
  }

  function decline() {
    remember((stored) => ({ declinedFolders: foldersWith(stored, 'declinedFolders', root) }))
  }

  return {
    stage,
    copy: () => void copyAll(),
    stop: () => copy.current?.abort(),
    skip() {
      decline()
      setStage(CLOSED)
    },
    close: () => setStage(CLOSED),
  }
}
