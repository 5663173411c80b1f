import type { ProviderParts } from './providerParts.ts'
import { type OpeningBase, type SourceProvider, sourceProvider } from './sourceProvider.ts'

/** Opens a place through the provider of its kind: at once where the provider can. */
export function openSource(
  kind: string,
  opening: unknown,
  base: OpeningBase,
): ProviderParts | Promise<ProviderParts> {
  const provider = sourceProvider(kind)
  if (!provider) throw new Error(`no source provider is registered for '${kind}'`)
  const parts = provider.open(opening, base)
  return parts instanceof Promise
    ? parts.then((opened) => withStatus(opened, provider))
    : withStatus(parts, provider)
}

/** For a caller that cannot wait. */
export function openSourceNow(kind: string, opening: unknown, base: OpeningBase): ProviderParts {
  const parts = openSource(kind, opening, base)
  if (!(parts instanceof Promise)) return parts
  throw new Error(`the '${kind}' source opens asynchronously, and this composition cannot wait`)
}

function withStatus(parts: ProviderParts, { statusOf }: SourceProvider): ProviderParts {
  return statusOf ? { ...parts, sourceStatus: statusOf } : parts
}
