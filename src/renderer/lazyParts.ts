import { createElement } from 'react'

import { lazyPart } from './kit/lazy/lazyPart.tsx'
import { PartNotLoaded } from './kit/lazy/PartNotLoaded.tsx'
import { Arriving } from './kit/pages/Arriving.tsx'
import type { CitationsSectionProps } from './records/citations/CitationsSection.tsx'
import type { CommentThreadProps } from './records/comments/CommentThread.tsx'
import type { WorkspaceProps } from './workspace/workspaceParts.ts'

/*
 * The parts of the screen whose scripts are fetched when they are first wanted. Each row names the type of its
 * part's inputs.
 */

export const CitationsSection = lazyPart<CitationsSectionProps>(
  async () => (await import('./records/citations/CitationsSection.tsx')).CitationsSection,
)

export const CommentThread = lazyPart<CommentThreadProps>(
  async () => (await import('./records/comments/CommentThread.tsx')).CommentThread,
  { failed: (_, onRetry) => createElement(PartNotLoaded, { message: 'comments.notLoaded', onRetry }) },
)

export const ProjectWorkspace = lazyPart<WorkspaceProps>(
  async () => (await import('./workspace/ProjectWorkspace.tsx')).ProjectWorkspace,
  { warm: true, fallback: Arriving },
)
