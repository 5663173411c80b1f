import type { ChapterText } from '../helpText.ts'

export const agents: ChapterText = {
  title: 'Assistants on a server',
  intro:
    'An AI assistant can also work on the server itself, in your name. You decide what it may do and for how long, and can put back what it changed.',
  sections: {
    'agents.page': [
      'See which assistants have access',
      'The page lists the assistants that you have let in, and what each has done.',
      '{frame.find}: type {frame.agents}.',
      [],
      'You have forgotten whether the old assistant still has access. It does, until Friday.',
    ],
    'agents.connect': [
      'Let an assistant in',
      'Give it the address for agents, and confirm that it may work in your name.',
      'The page {frame.agents}.',
      ['Copy the address into your assistant.', 'Sign in when it asks you to, and say what it may do.'],
      'It may read everything, and write only in the scope of your project.',
    ],
    'agents.revoke': [
      'Shut an assistant out',
      'From then on it cannot read or write anything. What it did stays.',
      'The page {frame.agents}.',
      [],
      'The trial is over, so you take back its access.',
    ],
    'agents.changes': [
      'See what an assistant changed',
      'Its changes are listed for each time that it worked, with what stood there before.',
      'The page {frame.agents}.',
      [],
      'Last night it gave forty applications a category. You read through the list over coffee.',
    ],
    'agents.putBack': [
      'Put back what it changed',
      'Put back one change, or everything of one session. What people have changed since then stays.',
      'The page {frame.agents}, with a session open.',
      [],
      'It took two departments for one. You put that back, and keep the rest.',
    ],
  },
}
