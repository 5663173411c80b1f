import type { ChapterText } from '../helpText.ts'

export const technology: ChapterText = {
  title: 'Sehen, was worauf läuft',
  intro:
    'Eine Technologielandschaft zeigt, was Anwendungen brauchen: die Dienste, die sie nutzen, und die Plattformen, die sie bereitstellen und betreiben. Sie wird aus dem gezeichnet, was die Bereiche sagen.',
  picture: 'Anwendungen, die Dienste, die sie nutzen, und die Plattformen darunter',
  sections: {
    'technology.select': [
      'Sehen, worauf etwas steht',
      'Drücken Sie auf eine Karte, und ihre ganze Kette leuchtet auf: was sie braucht und was sich auf sie stützt. Das Panel sagt dasselbe in Worten.',
      'Eine Technologielandschaft.',
      [
        'Drücken Sie auf eine Anwendung, einen Dienst oder eine Plattform.',
        'Lesen Sie daneben, was sich darauf stützt.',
      ],
      'Drücken Sie auf „Message exchange“: Zwölf Anwendungen kommen ohne das nicht aus.',
    ],
    'technology.use': [
      'Sagen, was eine Anwendung nutzt',
      'Ziehen Sie eine Anwendung auf einen Dienst, den sie nutzt, oder auf eine Plattform, auf der sie läuft.',
      'Eine Technologielandschaft, oder {field.uses} in den Details einer Anwendung.',
      [],
      'Das neue Kundenportal braucht eine Anmeldung: Ziehen Sie es auf „Sign-in“.',
    ],
    'technology.matrix': [
      'Viele Nutzungen auf einmal eintragen',
      'Die Matrix hat eine Zeile für jede Anwendung und eine Spalte für jeden Dienst. Neben dem Namen lesen Sie, worauf sie läuft.',
      '{landscape.matrix}, in der Leiste einer Technologielandschaft.',
      [
        'Gehen Sie mit den Pfeiltasten durch die Zellen.',
        'Drücken Sie die Leertaste, um eine Nutzung zu setzen oder zu entfernen.',
      ],
      'In einer halben Stunde gehen Sie mit den Teams dreißig Anwendungen durch.',
      '{key:Space}',
    ],
    'technology.platformReport': [
      'Was, wenn eine Plattform wegfiele?',
      'Der Bericht nennt jede Anwendung, die von einer Plattform abhängt, und wie: Sie läuft darauf oder nutzt einen Dienst davon.',
      '{register.platformReport}, wenn im Verzeichnis eine Plattform ausgewählt ist, oder {landscape.ifItWent} im Menü ihrer Details auf einer Technologielandschaft.',
      [],
      'Der Vertrag für ein Rechenzentrum läuft aus. Der Bericht ist die Liste derer, die Sie anrufen müssen.',
    ],
    'technology.serviceReport': [
      'Was, wenn ein Dienst wegfiele?',
      'Der Bericht sagt, wer einen Dienst nutzt und wer am Tag seines Endes ohne ihn dasteht.',
      '{register.serviceReport}, wenn im Verzeichnis ein Dienst ausgewählt ist, oder {landscape.ifItWent} im Menü seiner Details auf einer Technologielandschaft.',
      [],
      'Night jobs endet nächstes Jahr. Zwei der fünf Anwendungen gibt es dann nicht mehr; drei brauchen etwas Neues.',
    ],
    'technology.add': [
      'Einen Dienst oder eine Plattform hinzufügen',
      'Fügen Sie sie dort hinzu, wo man sich um sie kümmert. Andere Bereiche können sie dann nutzen.',
      'In den Spalten einer Technologielandschaft: {landscape.addService} und {landscape.addPlatform}.',
      [],
      'Das Plattformteam fügt „Container platform“ in seinem eigenen Bereich hinzu.',
    ],
    'technology.show': [
      'Wählen, was die Landschaft zeigt',
      'Klappen Sie Gruppen zu, lassen Sie Linien weg, sehen Sie nur, was die ausgewählte Karte berührt, oder färben Sie die Anwendungen nach ihrem Eigentümer.',
      '{landscape.show} und {kit.colour}, in der Leiste einer Technologielandschaft.',
      [],
      'Bei zweihundert Linien auf dem Bildschirm zeigen Sie nur die einer Anwendung.',
    ],
  },
  background: [
    {
      title: 'Plattformen, Dienste, und was mitkommt',
      text: `Eine **Plattform** ist etwas, worauf Dinge laufen: ein Rechenzentrum, eine Cloud, eine Datenbank. Ein **Dienst** ist, was eine Plattform Anwendungen bietet, etwa Anmeldung oder Datensicherung.

Eine Anwendung, die auf einer Plattform läuft, bekommt manche Dienste dazu. Sie sind als Teil des Hostings gekennzeichnet: Sie müssen sie nicht einzeln aufschreiben.`,
    },
  ],
}
