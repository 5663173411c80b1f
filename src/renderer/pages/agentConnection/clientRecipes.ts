export interface Connection {
  readonly endpoint: string
  readonly token: string
}

interface Recipe {
  readonly id: string
  readonly labelKey: string
  /** The file that the text is added to; without one it is a command, or only says what to fill in. */
  readonly file?: string
  text(connection: Connection): string
}

const NAME = 'architecture'

const json = (server: object) => JSON.stringify({ mcpServers: { [NAME]: server } }, undefined, 2)

/** How each agent is told of the server, ready to copy. */
export const RECIPES: readonly Recipe[] = [
  {
    id: 'claude',
    labelKey: 'agent.tabClaude',
    text: ({ endpoint, token }) =>
      `claude mcp add --transport http ${NAME} ${endpoint} --header "Authorization: Bearer ${token}"`,
  },
  {
    id: 'claudeDesktop',
    labelKey: 'agent.tabClaudeDesktop',
    file: 'claude_desktop_config.json',
    // On Windows an argument may hold no space, so the header comes by the environment.
    text: ({ endpoint, token }) =>
      json({
        command: 'npx',
        args: ['-y', 'mcp-remote', endpoint, '--header', 'Authorization:${AUTHORIZATION}'],
        env: { AUTHORIZATION: `Bearer ${token}` },
      }),
  },
  {
    id: 'codex',
    labelKey: 'agent.tabCodex',
    file: '~/.codex/config.toml',
    text: ({ endpoint, token }) =>
      [
        `[mcp_servers.${NAME}]`,
        `url = "${endpoint}"`,
        `http_headers = { "Authorization" = "Bearer ${token}" }`,
      ].join('\n'),
  },
  {
    id: 'cursor',
    labelKey: 'agent.tabCursor',
    file: '~/.cursor/mcp.json',
    text: ({ endpoint, token }) => json({ url: endpoint, headers: { Authorization: `Bearer ${token}` } }),
  },
  {
    id: 'other',
    labelKey: 'agent.tabOther',
    text: ({ endpoint, token }) => `${endpoint}\nAuthorization: Bearer ${token}`,
  },
]
