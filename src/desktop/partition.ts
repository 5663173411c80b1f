/*
 * Reads, writes and clears what sites keep in one engine. Each call runs inside `engine.withPage`
 * and handles cookies through the browser session; only the other storage is cleared through the
 * page. Both ways of removing cookies share `removeCookies` and differ in the test they hand it.
 */
import type { Engine } from './engine.ts'
import type { Session } from './pipe.ts'
import type { EngineCookie } from './protocol.ts'
import type { Partition } from './runtime.ts'

/** What sites keep besides cookies. */
const STORAGE = 'local_storage,indexeddb,service_workers,cache_storage'
/**
 * In seconds since 1970. A cookie written with a past expiry is dropped by the browser.
 */
const LONG_AGO = 1

export function partitionOf(engine: Engine): Partition {
  return {
    cookie: (origin, name) =>
      engine.withPage(async ({ browser }) => {
        const { cookies } = await browser.send('Storage.getCookies')
        return cookies.find((each) => each.name === name && isOf(each, origin))?.value
      }),
    setCookie: (origin, name, value) =>
      engine.withPage(async ({ browser }) => {
        const secure = new URL(origin).protocol === 'https:'
        const cookie = { url: `${origin}/`, path: '/', name, value, httpOnly: true, sameSite: 'Lax', secure }
        await browser.send('Storage.setCookies', { cookies: [cookie] })
      }),
    removeCookie: (origin, name) =>
      engine.withPage(({ browser }) =>
        removeCookies(browser, (each) => each.name === name && isOf(each, origin)),
      ),
    clearExcept: (name) =>
      engine.withPage(async ({ browser, page }) => {
        await removeCookies(browser, (each) => each.name !== name)
        await page.send('Storage.clearDataForOrigin', { origin: '*', storageTypes: STORAGE })
      }),
  }
}

async function removeCookies(browser: Session, goes: (cookie: EngineCookie) => boolean) {
  const { cookies } = await browser.send('Storage.getCookies')
  // Name, domain and path stay as they were read, so each write replaces that very cookie instead
  // of adding one.
  const ended = cookies.filter(goes).map((each) => ({ ...each, value: '', expires: LONG_AGO }))
  await browser.send('Storage.setCookies', { cookies: ended })
}

function isOf({ domain }: EngineCookie, origin: string): boolean {
  const host = new URL(origin).hostname
  // A leading dot takes in subdomains: ".example.org" fits "example.org" and "a.example.org", but
  // not "badexample.org". Without it the host must be equal.
  return domain.startsWith('.') ? `.${host}`.endsWith(domain) : domain === host
}
