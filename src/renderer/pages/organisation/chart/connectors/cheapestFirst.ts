/** What is still to be tried, the cheapest first. */
export class CheapestFirst {
  /**
   * A binary heap: the entry at i has its children at 2i + 1 and 2i + 2, and none costs less than
   * its parent.
   */
  readonly #heap: { readonly state: number; readonly cost: number }[] = []

  add(state: number, cost: number): void {
    const heap = this.#heap
    let at = heap.push({ state, cost }) - 1
    while (at > 0) {
      const parent = (at - 1) >> 1
      if (heap[parent]!.cost <= cost) break
      this.#swap(at, parent)
      at = parent
    }
  }

  take(): { readonly state: number; readonly cost: number } | undefined {
    const heap = this.#heap
    const first = heap[0]
    const last = heap.pop()
    // A single entry is both first and last, and pop has already removed it.
    if (!last || !first || last === first) return first
    heap[0] = last
    for (let at = 0; ;) {
      const [left, right] = [2 * at + 1, 2 * at + 2]
      const child = (heap[right]?.cost ?? Infinity) < (heap[left]?.cost ?? Infinity) ? right : left
      // A missing child costs Infinity, so a leaf ends the loop.
      if ((heap[child]?.cost ?? Infinity) >= last.cost) return first
      this.#swap(at, child)
      at = child
    }
  }

  #swap(one: number, other: number): void {
    const heap = this.#heap
    ;[heap[one], heap[other]] = [heap[other]!, heap[one]!]
  }
}
