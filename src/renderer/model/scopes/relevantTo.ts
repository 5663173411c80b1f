/** Says where a topic is relevant, from one day until another; without an end it stands. */
export type RelevantLink = { readonly path: string; readonly from?: string; readonly until?: string }
