type Given<Fields> = {
  readonly [Field in keyof Fields as undefined extends Fields[Field] ? never : Field]: Fields[Field]
} & {
  readonly [Field in keyof Fields as undefined extends Fields[Field] ? Field : never]?: Exclude<
    Fields[Field],
    undefined
  >
}

/** The fields that hold something, so that what is absent is absent. */
export function given<Fields extends object>(fields: Fields): Given<Fields> {
  return Object.fromEntries(
    Object.entries(fields).filter(([, value]) => value !== undefined),
  ) as Given<Fields>
}
