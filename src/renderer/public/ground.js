// Runs before the body is drawn, so that a dark window never begins light. No module and no import: the page waits for it.
;(() => {
  let mode
  try {
    mode = JSON.parse(localStorage.getItem('tolmar.preferences') ?? '{}')?.themeMode
  } catch {
    // Without preferences that read, the system decides.
  }
  const isDark = mode === 'dark' || (mode !== 'light' && matchMedia('(prefers-color-scheme: dark)').matches)
  document.documentElement.dataset.ground = isDark ? 'dark' : 'light'
})()

// A server that starts again while the page comes in leaves it without its script, and nothing else would try again.
addEventListener(
  'error',
  ({ target }) => {
    if (target instanceof HTMLScriptElement && document.getElementById('boot')) setTimeout(comeBack, 3000)
  },
  true,
)
async function comeBack() {
  const answer = await fetch(location.href, { cache: 'no-store' }).catch(() => undefined)
  if (answer?.ok) location.reload()
  else setTimeout(comeBack, 3000)
}
