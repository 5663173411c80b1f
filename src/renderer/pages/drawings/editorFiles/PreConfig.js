// Read before the editor's own script, which takes its settings from the window.
window.urlParams = Object.fromEntries(new URLSearchParams(location.search))
window.DRAWIO_BASE_URL = '__DRAWING_ORIGIN__'
window.DRAW_MATH_URL = 'math'
window.isLocalStorage = false
window.mxscript = (address, onLoad) => {
  const script = document.createElement('script')
  script.src = address
  if (onLoad) script.onload = () => onLoad()
  document.head.append(script)
}
window.mxinclude = (address) => window.mxscript(address)
