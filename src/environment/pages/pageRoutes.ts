import type { HostedPerson, WelcomeFrame } from '#shared/protocol/frames.ts'

import type { RouteTable } from '../requests/routeTable.ts'

/** Answers a file of the built pages as it goes out. */
export type PageFiles = (
  path: string,
) => Promise<
  { readonly body: Uint8Array<ArrayBuffer>; readonly headers: Readonly<Record<string, string>> } | undefined
>

/** The app for a browser tab. It is told which server it came from, and is greeted on the way. */
export function pageRoutes(
  pages: PageFiles,
  welcome: (person: HostedPerson | undefined) => WelcomeFrame,
): RouteTable {
  return {
    'GET /:path...': async ({ parts: [path = ''], person }) => {
      const file = await pages(`/${path}`)
      if (!file) return new Response('not found', { status: 404 })
      if (!file.headers['content-type']?.startsWith('text/html')) return new Response(file.body, file)

      const headers = { ...file.headers, 'cache-control': 'no-store' }
      const page = new TextDecoder().decode(file.body)
      return new Response(
        page.replace('<head>', (head) => head + greeting(welcome(person))),
        { headers },
      )
    },
  }
}

// No name that somebody has written may end the element.
const greeting = (welcome: WelcomeFrame) =>
  `<meta name="tolmar-environment" content="" />
    <script type="application/json" id="tolmar-welcome">${JSON.stringify(welcome).replaceAll('<', '\\u003c')}</script>`
