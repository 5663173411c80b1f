import type { MenuEntry } from '#renderer/kit/surfaces/menuEntries.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import type { Standing } from './signedIn.ts'

export interface PersonEntriesSettings {
  readonly standing: Standing
  /** The server's own address. */
  readonly at: string
  readonly s: Translate
  /** Where the server's pages lead back to. */
  readonly returnTo?: string | undefined
  /** Shows a page of the server in the app; without it such a page opens in the browser. */
  readonly openPage?: ((address: string) => void) | undefined
  readonly onSignIn: () => void
  readonly onSignOut: () => void
  /** Only where the page can go on with another server. */
  readonly onSwitch?: (() => void) | undefined
}

/** What the person who is signed in, or nobody, can do about that. */
export function personEntries(settings: PersonEntriesSettings): readonly MenuEntry[] {
  const { standing, at, s, returnTo, openPage, onSignIn, onSignOut, onSwitch } = settings
  if (!standing.asked) return []
  const switching = onSwitch ? [{ label: s('hosted.switch'), onSelect: onSwitch }] : []
  const { who } = standing
  if (!who) {
    return [{ label: s('hosted.signIn'), 'data-testid': 'hosted-sign-in', onSelect: onSignIn }, ...switching]
  }

  const leadingTo = (id: string, text: string, path: string): MenuEntry => {
    const back = returnTo === undefined ? '' : `?returnTo=${encodeURIComponent(returnTo)}`
    const address = at + path + back
    const named = { label: text, 'data-testid': id }
    if (openPage) return { ...named, onSelect: () => openPage(address) }
    const link = { ...named, href: address, onSelect() {} }
    // The server's own pages lead back here.
    return at === location.origin ? { ...link, sameTab: true, detail: s('hosted.account.sameTab') } : link
  }
  const mayGrant = who.grants?.some(({ role }) => role === 'administrator') === true
  return [
    leadingTo('hosted-me', s('hosted.myPage'), '/me'),
    ...(who.role === 'administrator'
      ? [leadingTo('hosted-administration', s('hosted.administration'), '/admin')]
      : []),
    ...(who.role !== 'administrator' && mayGrant
      ? [leadingTo('hosted-grants', s('hosted.grants'), '/admin/grants')]
      : []),
    { line: true },
    ...switching,
    { label: s('hosted.signOut'), 'data-testid': 'hosted-sign-out', onSelect: onSignOut },
  ]
}
