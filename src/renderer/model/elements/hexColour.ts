const HEX_COLOUR = /^#[0-9a-f]{6}$/i

/** Asked of every stored colour before it is drawn: it may come from anybody, and may hold any text. */
export function isHexColour(value: unknown): value is string {
  return typeof value === 'string' && HEX_COLOUR.test(value)
}
