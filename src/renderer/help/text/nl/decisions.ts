import type { ChapterText } from '../helpText.ts'

export const decisions: ChapterText = {
  title: 'Besluiten, en onthouden waarom',
  intro:
    'Een besluit zegt wat er gekozen is, uit welke opties, en wie het ermee eens was. Jaren later kun je de redenen nog lezen.',
  picture: 'Een besluit in beoordeling, naast de lijst',
  worked: {
    title: 'van een vraag naar een besluit',
    steps: [
      'Druk op {adr.new} en typ wat er besloten wordt: **Meterstanden blijven in onze eigen opslag**.',
      'Schrijf de vraag, minstens twee opties, en welke jij zou kiezen, met de reden.',
      'Voeg de twee collega’s toe die het ermee eens moeten zijn, druk op {kit.focused.save}, en dan op {adr.verbReview}.',
      'Hebben ze het goedgekeurd, druk dan op {adr.verbAccept}.',
    ],
  },
  sections: {
    'decisions.write': [
      'Een besluit schrijven',
      'De tekst heeft een vak voor elke vraag: waar gaat het over, wat zijn de opties, welke wordt het, en wat volgt eruit. De zijkolom zegt wat er nog openstaat.',
      '{adr.new}, op de pagina {common.decisions}.',
      [
        'Zeg in een paar woorden wat er besloten wordt, en waar het over gaat. Druk dan op {adr.create}.',
        'Vul de vakken in welke volgorde je wilt. Lege kunnen wachten.',
        'Druk op {kit.focused.save}.',
      ],
      'Twee opties voor de meterstanden per uur: onze eigen opslag, of die van de leverancier.',
    ],
    'decisions.sign': [
      'Anderen vragen te tekenen',
      'Ondertekenaars zeggen wat ze van een besluit vinden: goedgekeurd of afgewezen. Hun woorden blijven erbij.',
      '{adr.signers}, terwijl je het besluit schrijft.',
      [
        'Druk op {adr.addSigner}.',
        'Kies de persoon, en zeg in welke rol.',
        'Druk op {kit.focused.save}, en dan bij het besluit op {adr.verbReview}.',
      ],
      'De data steward tekent voor privacy, en de architect voor het domein.',
    ],
    'decisions.accept': [
      'Een besluit accepteren',
      'Vanaf dat moment blijft de tekst zoals hij is. Het besluit kan alleen nog door een ander worden vervangen.',
      '{adr.verbAccept}, bovenaan het besluit.',
      ['Kijk ernaast of er nog iets openstaat.', 'Druk op {adr.verbAccept}.'],
      'Beide ondertekenaars zijn het eens. Je accepteert het besluit, en het plan dat erop rust kan verder.',
    ],
    'decisions.replace': [
      'Een besluit vervangen dat niet meer past',
      'Een geaccepteerd besluit wordt nooit herschreven. Een nieuw besluit komt in de plaats, en beide blijven leesbaar.',
      '{adr.verbSupersede}, in het menu van een geaccepteerd besluit.',
      ['Kies het besluit dat het vervangt, of druk op {adr.writeReplacement}.'],
      'Meterstanden staan niet meer bij de leverancier. Wie het oude besluit vindt, komt bij het nieuwe uit.',
    ],
    'decisions.above': [
      'Zien welke besluiten hier gelden',
      'Wat een scope erboven heeft besloten, geldt hier ook. Het staat onder je eigen besluiten, met de naam van die scope.',
      'De pagina {common.decisions}.',
      [],
      'De organisatie besloot dat elk gegeven één register heeft. Je team ziet dat in zijn eigen lijst.',
    ],
    'decisions.reject': [
      'Een besluit afwijzen of intrekken',
      'Het blijft met de reden in de lijst staan, zodat niemand er nog eens over hoeft na te denken.',
      '{adr.verbReject}, bij een besluit in beoordeling, of {adr.verbWithdraw}, in het menu van een besluit dat alleen is voorgesteld.',
      [],
      'Klanten lezen hun draadloze meter niet zelf uit: dat zou meer kosten dan het oplevert.',
    ],
  },
  background: [
    {
      title: 'De stappen van een besluit',
      text: `1. **{adr.statusProposed}**: het wordt geschreven. Iedereen kan het nog wijzigen.
2. **{adr.statusReviewing}**: de ondertekenaars zeggen wat ze ervan vinden.
3. **{adr.statusAccepted}**: het geldt, hier en in de scopes eronder.

Het kan ook eindigen: **{adr.statusRejected}** voor het geaccepteerd was, of **{adr.statusSuperseded}** daarna.`,
    },
  ],
}
