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
