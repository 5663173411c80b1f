import './plainHome.css'
import { flattenScopes } from '#renderer/model/scopes/scopeTree.ts'
import { useFrameFacts } from '#renderer/shell/frame/useFrameFacts.ts'
import type { ShellParts } from '#renderer/shell/parts/shellParts.ts'
import { plural } from '#shared/words/translate.ts'

/** The home of the organisation or of a scope: what it is, and the scopes below it. */
export function PlainHome({ parts }: { parts: ShellParts }) {
  const { agent, nav, organisation, services } = parts
  const { s } = services
  const at = nav.project?.path ?? nav.home
  const here = flattenScopes(organisation.tree).find(({ path }) => path === at) ?? organisation.tree
  const name = here.name || s('common.organisation')
  useFrameFacts({ kind: 'home', path: at, name, openSearch: NO_SEARCH })

  return (
    <article className="plain-home">
      <h1>{name}</h1>
      {here.description && <p>{here.description}</p>}
      <h2>{plural(s, { one: 'org.scopesOne', other: 'org.scopesOther' }, here.children.length)}</h2>
      <ul>
        {here.children.map(({ path, name: below }) => (
          <li key={path}>
            <button type="button" onClick={() => agent.openSomewhere({ scope: path, page: 'home' })}>
              {below}
            </button>
          </li>
        ))}
      </ul>
    </article>
  )
}

const NO_SEARCH = () => {}
