import { type ReactNode, use } from 'react'

import { MarkdownView } from '#renderer/lazyParts.ts'
import { linkElementRefs } from '#renderer/model/documents/linkElementRefs.ts'
import { ScopeSessionContext } from '#renderer/session/useScopeSession.ts'
import { scopeUp } from '#renderer/shell/frame/frameStore.ts'
import { PartsContext } from '#renderer/shell/parts/useParts.ts'

import { useHomeReferences } from '../home/useHomeReferences.ts'
import { useHomeScope } from '../home/useHomeScope.ts'
import { ViewEmbedsProvider } from '../pictures/embedsContext.ts'
import { usePictureScope } from '../pictures/picturesContext.ts'
import { ScopePictures } from '../pictures/ScopePictures.tsx'
import { ReferencesProvider } from '../references/referencesContext.ts'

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
  return path !== around && TAKES_IN.test(markdown) ? <KeptAt path={path}>{text}</KeptAt> : text
}

/** A picture or a block that shows something of the scope. */
const TAKES_IN = /!\[|^\s*(?:`{3}|~{3})/m

/**
 * What a text takes in is of the scope that keeps it. A view or a decision of the scope around it may have the id of one
 * there, and one that is only there is not gone.
 */
function KeptAt({ path, children }: { readonly path: string; readonly children: ReactNode }) {
  const scope = useHomeScope(path)
  return (
    <ReferencesProvider value={useHomeReferences()}>
      <ViewEmbedsProvider value={undefined}>
        <ScopePictures id={scope?.id} path={path} library={scope?.images}>
          {children}
        </ScopePictures>
      </ViewEmbedsProvider>
    </ReferencesProvider>
  )
}
