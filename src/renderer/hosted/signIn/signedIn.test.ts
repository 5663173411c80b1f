import { expect, test, vi } from 'vitest'

import { signedIn } from './signedIn.ts'

test('on the desktop the page begins anew after a sign-out, so that nothing stays of what was read', async () => {
  const location = { pathname: '/', search: '', hash: '#/sales/-/board/today', href: '' }
  const who = signedIn({
    origin: 'https://work.example',
    host: { signIn: async () => true, signOut: async () => true },
    page: { location } as unknown as Window,
    fetch: vi.fn<typeof fetch>().mockResolvedValue(new Response(null, { status: 204 })),
    report() {},
    onSignedOut() {},
  })
  await who.signOut()
  expect(location.href).toBe('/')
})
