import { useMemo } from 'react'

import { watchRepositories } from '#renderer/model/repositories/watchRepositories.ts'
import type { AppProps } from '#renderer/shell/parts/appProps.ts'
import { readsAfterWrites } from '#renderer/shell/places/readsAfterWrites.ts'
import { sourceKey } from '#renderer/shell/sources/sourceLabel.ts'

import { type SourceWrites, writesOf } from './pageWrites.ts'

/** The app's input with the repositories that every screen is to use: what they refuse is kept for another try. */
export function useWatchedWrites(given: AppProps): {
  readonly props: AppProps
  readonly writes: SourceWrites
} {
  const writes = writesOf(sourceKey(given.source))
  const { repositories } = given
  const watched = useMemo(
    () => watchRepositories({ ...repositories, scopes: readsAfterWrites(repositories.scopes) }, writes.store),
    [repositories, writes],
  )
  const props = useMemo(() => ({ ...given, repositories: watched }), [given, watched])
  return { props, writes }
}
