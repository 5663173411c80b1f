/** A scheme, a host of plain labels and perhaps a port: nothing that could end a directive and begin another. */
const PAGE_ORIGIN = /^[a-z][a-z0-9+.-]*:\/\/[a-z0-9-]+(\.[a-z0-9-]+)*(:\d{1,5})?$/i

export function isPageOrigin(value: unknown): value is string {
  return typeof value === 'string' && PAGE_ORIGIN.test(value)
}

/** An origin that pages may reach besides their own. */
export interface NamedOrigin {
  readonly origin: string
  /** Whether pictures may come from it too. */
  readonly pictures?: boolean
}

export interface PageOrigins {
  readonly data: readonly string[]
  readonly pictures: readonly string[]
  readonly refused: readonly string[]
}

export function pageOrigins(named: readonly NamedOrigin[]): PageOrigins {
  const valid = named.filter(({ origin }) => isPageOrigin(origin))
  return {
    data: distinct(valid),
    pictures: distinct(valid.filter(({ pictures }) => pictures === true)),
    refused: named.filter(({ origin }) => !isPageOrigin(origin)).map(({ origin }) => String(origin)),
  }
}

function distinct(named: readonly NamedOrigin[]): readonly string[] {
  return [...new Set(named.map(({ origin }) => origin))]
}
