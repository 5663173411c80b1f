import type { ChapterText } from '../helpText.ts'

export const agents: ChapterText = {
  title: 'Agents on a server',
  intro:
    'An AI agent can also work on the server itself, in your name. You decide what it may do and for how long, and can put back what it changed.',
  sections: {
    'agents.page': [
      'See which agents have access',
      'The page lists the agents that you have let in, and what each has done.',
      '{frame.agents}, in the first bar.',
      [],
      'You have forgotten whether the old agent still has access. It does, until Friday.',
    ],
    'agents.connect': [
      'Let an agent in',
      'Some agents can sign in by themselves: the address is enough for them. For others you make a token, which lasts as long as you say.',
      'The page {frame.agents}, on the tab {hosted.agents.tabConnect}.',
      [
        'Copy {hosted.agents.address} into your agent.',
        'Let it in on the page that it opens, or press {hosted.agents.newToken} and copy that as well.',
      ],
      'A script reads the register every night. It gets a token for a year.',
    ],
    'agents.revoke': [
      'Shut an agent out',
      'From then on it cannot read or write anything. What it did stays.',
      '{hosted.agents.connected}, on the tab {hosted.agents.tabConnect} of the page {frame.agents}.',
      ['Press {hosted.agents.remove}, or {hosted.agents.revoke} for a token.'],
      'The trial is over, so you take back its access.',
    ],
    'agents.changes': [
      'See what an agent changed',
      'Its changes are listed for each time that it worked, with what stood there before.',
      'The page {frame.agents}, on the tab {hosted.agents.tabChanges}.',
      ['Press a change to read it at the side.'],
      'Last night it gave forty applications a category. You read through the list over coffee.',
    ],
    'agents.putBack': [
      'Put back what it changed',
      'What people have changed since then stays. Putting something back is a change too, and stands in the history.',
      '{hosted.agents.putBack}, on a change, or {hosted.agents.putBackSession} for everything of one time.',
      [],
      'It took two departments for one. You put that back, and keep the rest.',
    ],
  },
}
