type Given<Fields> = {
  readonly [Field in keyof Fields as undefined extends Fields[Field] ? never : Field]: Fields[Field]
} & {
  readonly [Field in keyof Fields as undefined extends Fields[Field] ? Field : never]?: Exclude<
    Fields[Field],
    undefined
  >
}

/** The fields that hold something, so that what is absent is absent. A record that lacks nothing is answered itself. */
export function given<Fields extends object>(fields: Fields): Given<Fields> {
  const entries = Object.entries(fields)
  const held = entries.filter(([, value]) => value !== undefined)
  return (held.length === entries.length ? fields : Object.fromEntries(held)) as Given<Fields>
}
