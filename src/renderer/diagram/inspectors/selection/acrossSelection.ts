/** What several items say of one thing: the same, or how many different things. */
export type Across = { readonly value: string } | { readonly mixed: number }

export function acrossSelection<Item>(items: readonly Item[], wordOf: (item: Item) => string): Across {
  const said = new Set(items.map(wordOf))
  return said.size > 1 ? { mixed: said.size } : { value: [...said][0] ?? '' }
}
