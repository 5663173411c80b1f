/** The field within that holds only a part of a day. What would close it or take its place waits. */
export const halfDayIn = (within: Element | null | undefined) =>
  within?.querySelector<HTMLInputElement>('[data-half-day] > input') ?? undefined
