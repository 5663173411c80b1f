import { lazyPart } from './kit/lazy/lazyPart.tsx'
import { Arriving } from './kit/pages/Arriving.tsx'
import type { WorkspaceProps } from './workspace/workspaceParts.ts'

/*
 * The parts of the screen whose scripts are fetched when they are first wanted. Each row names the type of its
 * part's inputs.
 */

export const ProjectWorkspace = lazyPart<WorkspaceProps>(
  async () => (await import('./workspace/ProjectWorkspace.tsx')).ProjectWorkspace,
  { warm: true, fallback: Arriving },
)
