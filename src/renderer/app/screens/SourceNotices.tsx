import type { ShellParts } from '#renderer/shell/parts/shellParts.ts'

/** What each kind of place has to say, whether or not its work is the one open. */
export function SourceNotices({ parts }: { parts: ShellParts }) {
  const { agent, nav, props, provider, services, writes } = parts
  const { readPreferences: read, writePreference } = services.prefs

  return provider.chromes.map(({ kind, chrome: Chrome }) => {
    const current = kind === provider.openProvider
    return (
      <Chrome
        key={kind}
        current={current}
        own={current ? provider.own : undefined}
        session={current ? provider.openScope : undefined}
        open={agent.openSomewhere}
        movedBy={agent.movedBy}
        notify={services.toasts.notify}
        preferences={{ read, write: (change) => void writePreference(change) }}
        reread={() => {
          nav.reloadOpenProject()
          writes.treeChanged()
        }}
        flush={async () => provider.openScope?.flush()}
        back={props.provider.back}
      />
    )
  })
}
