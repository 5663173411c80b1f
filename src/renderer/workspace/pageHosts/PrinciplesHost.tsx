import { PrinciplesPage } from '#renderer/lazyParts.ts'

/** The principles that the open scope keeps or takes over. */
export function PrinciplesHost() {
  return <PrinciplesPage />
}
