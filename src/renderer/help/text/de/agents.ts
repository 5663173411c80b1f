import type { ChapterText } from '../helpText.ts'

export const agents: ChapterText = {
  title: 'Agenten auf einem Server',
  intro:
    'Ein KI-Agent kann auch auf dem Server selbst arbeiten, in Ihrem Namen. Sie bestimmen, was er darf und wie lange, und können zurücksetzen, was er geändert hat.',
  sections: {
    'agents.page': [
      'Sehen, welche Agenten Zugang haben',
      'Die Seite nennt die Agenten, die Sie zugelassen haben, und was jeder getan hat.',
      '{frame.agents}, in der ersten Leiste.',
      [],
      'Sie wissen nicht mehr, ob der alte Agent noch Zugang hat. Ja, bis Freitag.',
    ],
    'agents.connect': [
      'Einen Agenten zulassen',
      'Manche Agenten können sich selbst anmelden: Ihnen genügt die Adresse. Für andere legen Sie ein Token an, das so lange gilt, wie Sie sagen.',
      'Die Seite {frame.agents}, auf dem Reiter {hosted.agents.tabConnect}.',
      [
        'Kopieren Sie {hosted.agents.address} in Ihren Agenten.',
        'Lassen Sie ihn auf der Seite zu, die er öffnet, oder drücken Sie auf {hosted.agents.newToken} und kopieren Sie auch das.',
      ],
      'Ein Skript liest jede Nacht das Verzeichnis. Es bekommt ein Token für ein Jahr.',
    ],
    'agents.revoke': [
      'Einen Agenten aussperren',
      'Von da an kann er nichts mehr lesen oder schreiben. Was er getan hat, bleibt.',
      '{hosted.agents.connected}, auf dem Reiter {hosted.agents.tabConnect} der Seite {frame.agents}.',
      ['Drücken Sie auf {hosted.agents.remove}, oder bei einem Token auf {hosted.agents.revoke}.'],
      'Der Versuch ist vorbei, also nehmen Sie ihm den Zugang.',
    ],
    'agents.changes': [
      'Sehen, was ein Agent geändert hat',
      'Seine Änderungen sind nach Sitzungen geordnet, mit dem, was vorher dort stand.',
      'Die Seite {frame.agents}, auf dem Reiter {hosted.agents.tabChanges}.',
      ['Drücken Sie auf eine Änderung, um sie daneben zu lesen.'],
      'Heute Nacht hat er vierzig Anwendungen eine Kategorie gegeben. Beim Kaffee lesen Sie die Liste durch.',
    ],
    'agents.putBack': [
      'Zurücksetzen, was er geändert hat',
      'Was Menschen seither geändert haben, bleibt. Auch das Zurücksetzen ist eine Änderung und steht im Verlauf.',
      '{hosted.agents.putBack}, bei einer Änderung, oder {hosted.agents.putBackSession} für alles aus einer Sitzung.',
      [],
      'Er hielt zwei Abteilungen für eine. Das setzen Sie zurück, und den Rest behalten Sie.',
    ],
  },
}
