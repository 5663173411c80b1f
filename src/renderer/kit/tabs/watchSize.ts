/** Calls back at each change of an element's size, where the runtime can tell, and once at the start. */
export function watchSize(elements: readonly Element[], onChange: () => void): () => void {
  if (!('ResizeObserver' in globalThis)) return () => {}
  const watch = new ResizeObserver(onChange)
  for (const element of elements) watch.observe(element)
  return () => watch.disconnect()
}
