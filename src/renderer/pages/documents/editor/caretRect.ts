const SAME_AS_AREA = ['font', 'letterSpacing', 'lineHeight', 'padding', 'tabSize'] as const

/** Where on the screen a text area shows its character at an index. The browser doesn't tell, so a copy is measured. */
export function caretRect(area: HTMLTextAreaElement, index: number): DOMRect {
  const style = getComputedStyle(area)
  const copy = document.createElement('div')
  for (const name of SAME_AS_AREA) copy.style[name] = style[name]
  Object.assign(copy.style, {
    position: 'absolute',
    top: 0,
    left: 0,
    // Without the scroll bar, where the text has no room either.
    width: `${area.clientWidth}px`,
    boxSizing: 'border-box',
    visibility: 'hidden',
    overflowWrap: 'anywhere',
    whiteSpace: 'pre-wrap',
  })
  const mark = document.createElement('span')
  // A word stands on one line, so what follows in it may take it to the next.
  mark.textContent = /^\S+/.exec(area.value.slice(index))?.[0] ?? '\u200b'
  copy.append(area.value.slice(0, index), mark)
  document.body.append(copy)
  const { offsetLeft, offsetTop } = mark
  copy.remove()

  const box = area.getBoundingClientRect()
  return new DOMRect(
    box.left + area.clientLeft + offsetLeft - area.scrollLeft,
    box.top + area.clientTop + offsetTop - area.scrollTop,
    1,
    Number.parseFloat(style.lineHeight) || 20,
  )
}
