/** Where the product is to be found. It has none of these yet; what has no address is nowhere offered or asked. */
export const PRODUCT_ADDRESSES: {
  readonly website?: string
  readonly downloads?: string
  /** The release page, which answers what the newest builds are. */
  readonly releases?: string
} = {}
