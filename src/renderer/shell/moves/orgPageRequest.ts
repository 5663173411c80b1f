/*
 * Keeps the latest request for a page of the home as React state, numbered by a nonce. Asking for
 * the same page twice gives a new record with a higher nonce, so a reader can tell a repeated
 * request from an old one.
 */
import { useCallback, useState } from 'react'

import { given } from '#shared/given.ts'

import type { OrgPageRequest } from '../parts/moves.ts'

const PICK_ON: readonly string[] = ['people', 'checks', 'topics', 'blocks', 'register']

/**
 * Page and nonce are left out because `requestOf` sets them itself.
 */
type Asked = {
  readonly [Field in keyof Omit<OrgPageRequest, 'nonce' | 'page'>]: OrgPageRequest[Field] | undefined
}

export type AskPage = (page: string, asked?: Partial<Asked>) => void

/** What the home, or the organisation's page over an open scope, is asked to show. */
export function useOrgPageRequest(initialPage: string | undefined, pick: string | undefined) {
  // On settings the pick names a field; elsewhere it is a selection, which `requestOf` keeps only
  // for pages in `PICK_ON`.
  const [request, setRequest] = useState(() =>
    initialPage === undefined
      ? undefined
      : requestOf(initialPage, 1, initialPage === 'settings' ? { field: pick } : { select: pick }),
  )
  const askPage = useCallback<AskPage>((page, asked = {}) => {
    // The updater form gives two requests in one batch different nonces. After a clear, counting
    // starts at 1 again.
    setRequest((before) => requestOf(page, (before?.nonce ?? 0) + 1, asked))
  }, [])
  const clearRequest = useCallback(() => setRequest(undefined), [])
  return { request, askPage, clearRequest }
}

function requestOf(page: string, nonce: number, asked: Partial<Asked>): OrgPageRequest {
  const { select, evaluation, returns, finding, field } = asked
  return {
    page,
    nonce,
    ...given({
      select: PICK_ON.includes(page) ? select : undefined,
      evaluation: page === 'blocks' ? evaluation : undefined,
      returns,
      finding,
      field: page === 'settings' ? field : undefined,
    }),
  }
}
