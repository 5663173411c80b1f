import type { ChapterText } from '../helpText.ts'

export const agent: ChapterText = {
  title: 'Work with an AI agent',
  intro:
    'An agent is an AI assistant of your choice. It can read this work and change it with you. You see each of its steps, can stop it, and can take back what it did.',
  picture: 'An agent at work on a board; a band says what it is doing',
  sections: {
    'agent.connect': [
      'Connect an agent',
      'The app offers its tools to agents on the same computer, over MCP. Nothing is sent anywhere by the app itself.',
      '{menu.connectAgent}, in the {menu.file} menu.',
      [
        'Turn on {agent.enable}.',
        'Choose your agent, and copy what is shown into it once.',
        'Ask it something about your work.',
      ],
      '“Which applications have no owner, and who could it be?”',
    ],
    'frame.agent': [
      'Watch it and stop it',
      'While an agent works, a band says what it is doing. You can go on working yourself.',
      'The band at the top, and {frame.agent} in the first bar.',
      ['Press {agent.stop} if it goes the wrong way.', 'Undo its steps as you would your own.'],
      'It tidies a board that was fine. You stop it, and undo one step.',
    ],
  },
  background: [
    {
      title: 'What an agent can see and do',
      text: `An agent sees what you see. It changes the work through the same rules as you: what you may not do, it may not do either.

Whether it sees people’s names or codes in their place is set on the page {frame.people}, under {people.tabPrivacy}.`,
    },
  ],
}
