import { type ReactNode, use } from 'react'

import { MarkdownView } from '#renderer/lazyParts.ts'
import { linkElementRefs } from '#renderer/model/documents/linkElementRefs.ts'
import { ScopeSessionContext } from '#renderer/session/useScopeSession.ts'
import { scopeUp } from '#renderer/shell/frame/frameStore.ts'
import { PartsContext } from '#renderer/shell/parts/useParts.ts'

import { useHomeScope } from '../home/useHomeScope.ts'
import { ViewEmbedsProvider } from '../pictures/embedsContext.ts'
import { usePictureScope } from '../pictures/picturesContext.ts'
import { ScopePictures } from '../pictures/ScopePictures.tsx'

interface ShownText {
  /** In place of the way to what is told of an element. */
  readonly onElementLink?: ((elementId: string) => void) | undefined
  /** The scope that keeps the text, where another one is around it. */
  readonly scope?: string | undefined
  /** The text is being written, so nothing in it leads away. */
  readonly written?: boolean
}

/** The one way in which screens show a Markdown text. */
export function renderMarkdown(markdown: string, shown: ShownText = {}): ReactNode {
  return <ScopeText markdown={markdown} {...shown} />
}

interface ScopeTextProps extends ShownText {
  readonly markdown: string
}

/** Each [[Name]] of an element of the scope leads to what is told of that. */
function ScopeText({ markdown, scope, onElementLink, written = false }: ScopeTextProps) {
  const parts = use(PartsContext)
  const session = use(ScopeSessionContext)
  const around = usePictureScope()
  if (!parts) return <MarkdownView markdown={markdown} onElementLink={onElementLink} />

  const { frame, moves, tree } = parts
  const path = scope ?? around
  /** Those of the open scope as they stand now. */
  const elements = () => {
    const isOpen = path === scopeUp(frame.get())
    const model = (isOpen && session?.model) || tree.models.find((each) => each.path === path)?.model
    return model?.elements ?? []
  }
  const open = (id: string) =>
    moves.go({ scope: tree.index.lookup(id)?.master ?? path, page: 'document', id }, { over: true })
  const text = (
    <MarkdownView
      markdown={markdown.includes('[[') ? linkElementRefs(markdown, elements()) : markdown}
      onElementLink={written ? undefined : (onElementLink ?? open)}
    />
  )
  return path !== around && markdown.includes('![') ? <PicturesOf path={path}>{text}</PicturesOf> : text
}

/** Pictures are those of the scope that keeps the text. A view of the scope around it may have the id of one there. */
function PicturesOf({ path, children }: { readonly path: string; readonly children: ReactNode }) {
  const scope = useHomeScope(path)
  return (
    <ViewEmbedsProvider value={undefined}>
      <ScopePictures id={scope?.id} path={path} library={scope?.images}>
        {children}
      </ScopePictures>
    </ViewEmbedsProvider>
  )
}
