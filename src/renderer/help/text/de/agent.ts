import type { ChapterText } from '../helpText.ts'

export const agent: ChapterText = {
  title: 'Mit einem KI-Agenten arbeiten',
  intro:
    'Ein Agent ist ein KI-Assistent Ihrer Wahl. Er kann diese Arbeit lesen und mit Ihnen ändern. Sie sehen jeden seiner Schritte, können ihn anhalten und zurücknehmen, was er getan hat.',
  picture: 'Ein Agent bei der Arbeit an einem Board; ein Hinweis sagt, was er tut',
  sections: {
    'agent.connect': [
      'Einen Agenten verbinden',
      'Die App bietet ihre Werkzeuge Agenten auf demselben Computer an, über MCP. Von sich aus sendet sie nichts.',
      '{menu.connectAgent}, im Menü {menu.file}.',
      [
        'Schalten Sie {agent.enable} ein.',
        'Wählen Sie Ihren Agenten, und kopieren Sie einmal in ihn, was dort steht.',
        'Fragen Sie ihn etwas über Ihre Arbeit.',
      ],
      '„Welche Anwendungen gehören niemandem, und wem könnten sie gehören?“',
    ],
    'frame.agent': [
      'Zusehen und anhalten',
      'Während ein Agent arbeitet, sagt ein Hinweis, was er tut. Sie können selbst weiterarbeiten.',
      'Der Hinweis oben, und {frame.agent} in der ersten Leiste.',
      [
        'Drücken Sie auf {agent.stop}, wenn es in die falsche Richtung geht.',
        'Machen Sie seine Schritte rückgängig wie Ihre eigenen.',
      ],
      'Er räumt ein Board auf, das schon gut war. Sie halten ihn an und machen einen Schritt rückgängig.',
    ],
  },
  background: [
    {
      title: 'Was ein Agent sehen und tun kann',
      text: `Ein Agent sieht, was Sie sehen. Er ändert die Arbeit nach denselben Regeln wie Sie: Was Sie nicht dürfen, darf er auch nicht.

Ob er Namen von Personen sieht oder Kürzel, steht auf der Seite {frame.people}, unter {people.tabPrivacy}.`,
    },
  ],
}
