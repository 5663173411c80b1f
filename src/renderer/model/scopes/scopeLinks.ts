/** An address that a scope's home offers. */
export type ScopeLink = { readonly label: string; readonly url: string }
