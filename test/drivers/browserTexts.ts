import type { KeyValueStore } from '#renderer/host/browserStorage.ts'

/** The texts of a browser, in memory: refused where a text is longer than there is room for. */
export function browserTexts(
  held: Readonly<Record<string, string>> = {},
  room = Infinity,
): KeyValueStore & { readonly texts: Map<string, string> } {
  const texts = new Map(Object.entries(held))
  return {
    texts,
    getItem: (key) => texts.get(key) ?? null,
    setItem(key, value) {
      if (value.length > room) throw new DOMException('full', 'QuotaExceededError')
      texts.set(key, value)
    },
    removeItem: (key) => void texts.delete(key),
    keys: () => [...texts.keys()],
  }
}
