import './plainFrame.css'
import '#renderer/kit/buttons/link.css'
import { WINDOW_BAR } from '#renderer/kit/pages/windowBar.ts'
import { flattenScopes } from '#renderer/model/scopes/scopeTree.ts'
import { crumbsFor } from '#renderer/shell/navigation/ancestry.ts'
import type { ShellParts } from '#renderer/shell/parts/shellParts.ts'
import { plural } from '#shared/words/translate.ts'

/** The home of the organisation and of each scope, with the way from one to the next. */
export function PlainFrame({ parts }: { parts: ShellParts }) {
  const { agent, nav, organisation, services } = parts
  const { s } = services
  if (!organisation.listed) return null

  const at = nav.project?.path ?? nav.home
  const scopes = flattenScopes(organisation.tree)
  const here = scopes.find(({ path }) => path === at) ?? organisation.tree
  const goTo = (path: string) => () => agent.openSomewhere({ scope: path, page: 'home' })

  return (
    <div className="plain-frame">
      <header className={WINDOW_BAR}>
        <nav>
          {crumbsFor(at, scopes, s).map(({ path, name }) => (
            <span key={path}>
              <button type="button" className="kit-link" onClick={goTo(path)}>
                {name}
              </button>{' '}
              ›{' '}
            </span>
          ))}
          <strong>{here.name || s('common.organisation')}</strong>
        </nav>
      </header>
      <main>
        <h1>{here.name || s('common.organisation')}</h1>
        {here.description && <p>{here.description}</p>}
        <h2>{plural(s, { one: 'org.scopesOne', other: 'org.scopesOther' }, here.children.length)}</h2>
        <ul>
          {here.children.map(({ path, name }) => (
            <li key={path}>
              <button type="button" onClick={goTo(path)}>
                {name}
              </button>
            </li>
          ))}
        </ul>
      </main>
    </div>
  )
}
