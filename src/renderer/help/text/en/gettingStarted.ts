import type { GettingStartedText } from '../helpText.ts'

export const gettingStarted: GettingStartedText = {
  title: 'Getting started',
  intro: 'Six short steps, about ten minutes. The example is the best place to try them.',
  steps: [
    {
      title: 'Know what it is for',
      text: 'Here you draw **how an organisation works**, and keep the decisions, troubles and plans beside what they are about. Each part of the organisation is a **scope**, with a home like this one.',
      picture: 'The home of a scope: its views, and what is kept there',
    },
    {
      title: 'Find your way around',
      text: 'The bars at the top stay the same everywhere: the way back (1), the places of a scope (2). The tree (3) leads to all scopes, and the panel (4) tells about what you choose.',
      picture: 'Parts of the window; press it to see all four',
    },
    {
      title: 'Open a view',
      text: 'Press a view on the home of a scope. **Press a card** on it: its details open at the side, and its lines stand out.',
      picture: 'The views of a scope',
    },
    {
      title: 'Add and connect',
      text: 'Press {bar.add}, choose {kind.application}, type a name and press {key:Enter}. Then **drag from the edge of one card to another** to say what runs between them. Everything can be undone.',
      picture: 'A new card, connected to the first',
    },
    {
      title: 'Write down what you see',
      text: 'Something goes wrong, or remarkably well? Press {observation.new}, and say what you saw, where, and who is affected. Later you ask why, and look for what would help.',
      picture: 'Observations, and the button for a new one',
    },
    {
      title: 'Go on by yourself',
      text: 'The **question mark** opens the help for the screen that you are on. {key:?} shows every key. And {key:Mod+K} finds anything.',
      picture: 'The question mark, in the first bar',
    },
  ],
}
