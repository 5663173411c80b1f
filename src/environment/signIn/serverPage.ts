/** A page of the server's own, which is no part of the app. */
export const serverPage = (body: string) =>
  new Response(`<!doctype html><meta charset="utf-8"><title>A shared server</title>${body}`, {
    headers: { 'content-type': 'text/html; charset=utf-8' },
  })

export const escaped = (text: string) => text.replace(/[&<>"]/g, (sign) => `&#${sign.charCodeAt(0)};`)
