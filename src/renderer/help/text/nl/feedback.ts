import type { ChapterText } from '../helpText.ts'

export const feedback: ChapterText = {
  title: 'Zeggen wat je nodig hebt',
  intro:
    'Stel een vraag, deel een idee of meld een probleem. Je ziet altijd wie het kan lezen, en precies wat je organisatie zou verlaten.',
  sections: {
    'feedback.open': [
      'De feedback openen',
      'Hier schrijf je, lees je wat anderen schreven, en zie je antwoorden.',
      '{hosted.feedback.button}, in de eerste balk.',
      [],
      'Een getal op de knop zegt hoeveel antwoorden je nog niet hebt gelezen.',
    ],
    'feedback.write': [
      'Iets schrijven',
      'Zeg in een paar woorden waar het over gaat. Een tekst waaraan je begonnen bent, blijft staan tot je terugkomt.',
      '{hosted.feedback.tab.write}, in de feedback.',
      [
        'Kies vraag, idee of probleem.',
        'Schrijf het op.',
        'Lees eronder wie het te zien krijgt, en verstuur het.',
      ],
      '“Kan een lijst worden afgedrukt?” Drie collega’s drukken op {hosted.feedback.ours.meToo}.',
    ],
    'feedback.report': [
      'Een probleem melden waar het gebeurt',
      'De melding neemt mee wat de app van de fout weet. Je ziet die details, en kunt ze weglaten.',
      '{hosted.feedback.report}, in het bericht over het probleem.',
      [],
      'Een afbeelding kon niet worden opgeslagen. Eén druk, en de beheerder weet waarom.',
    ],
    'feedback.ours': [
      'Lezen waar je collega’s om vragen',
      'Sluit je aan bij wat jij ook nodig hebt: dat telt meer dan het nog eens te schrijven. Beheerders antwoorden met {hosted.feedback.ours.administration}.',
      '{hosted.feedback.tab.ours}, in de feedback.',
      [],
      'Iemand heeft jouw probleem al beschreven, en heeft een antwoord.',
    ],
    'feedback.share': [
      'Het naar de makers van de app sturen',
      'Sommige dingen kunnen alleen zij veranderen. Voor er iets je organisatie verlaat, zie je precies wat.',
      '{hosted.feedback.who.share}, terwijl je schrijft, of {hosted.feedback.share.action}, bij iets wat je hebt geschreven.',
      ['Lees wat ze te zien krijgen.', 'Druk op {hosted.feedback.share.yes}. Je kunt het later terughalen.'],
      'Titel, tekst en de versie van de app gaan mee; je naam alleen als hij er staat.',
    ],
    'feedback.brackwyn': [
      'Zien wat anderen aan de makers vragen',
      'Verzoeken van overal, met wat gepland is en wat klaar is. Je stem bereikt de makers zonder je naam.',
      '{hosted.feedback.tab.brackwyn}, in de feedback.',
      [],
      'Wat jij mist, is gepland voor de volgende versie.',
    ],
    'feedback.adminSharing': [
      'Bepalen of feedback weg mag',
      'Beheerders kunnen voor iedereen uitzetten dat feedback naar de makers gaat.',
      '{hosted.administration}, in het menu onder je naam.',
      [],
      'Je organisatie stuurt niets naar buiten. Feedback blijft dan onder collega’s.',
    ],
  },
}
