import type { ChapterText } from '../helpText.ts'

export const work: ChapterText = {
  title: 'Je werk veilig bewaren',
  intro:
    'Je werk wordt vanzelf opgeslagen, op de plek die je hebt gekozen: deze browser, een map, of een server die je deelt. De eerste balk zegt altijd of alles is aangekomen.',
  picture: 'Waar het werk staat, en wat je ermee kunt doen',
  sections: {
    'frame.status': [
      'Zien of alles is opgeslagen',
      'Het woord in de eerste balk zegt hoe je werk ervoor staat. Druk erop om te lezen waar het staat, wanneer het voor het laatst is opgeslagen, en wat niet is aangekomen.',
      '{frame.yourWork}, in de eerste balk: een teken met de naam van de plek.',
      [],
      'Voor je je laptop dichtklapt, kijk je naar het teken. Het is groen: alles is opgeslagen.',
      '{key:Mod+S} slaat nu op',
    ],
    'file.save': [
      'Een kopie als bestand opslaan',
      'Een werkbestand bevat de hele organisatie, welke scope er ook open is, met al haar afbeeldingen. Bewaar het als reservekopie, of stuur het naar iemand. Alleen wie het wachtwoord kent, kan het openen.',
      '{menu.exportWorkingFile}, in het menu {menu.file}. In een browser staat dat menu aan het eind van de eerste balk.',
      [
        'Bepaal of de namen van mensen meegaan.',
        'Kies een wachtwoord. Het is nergens op te zoeken, dus bewaar het goed.',
      ],
      'Je werk staat alleen in deze browser. Elke vrijdag maak je zo een back-up.',
      '{key:Mod+Shift+E}',
    ],
    'file.open': [
      'Een werkbestand openen',
      'Voor er iets wordt vervangen, vraagt de app waar het bestand heen moet.',
      '{menu.open}, in het menu {menu.file}. In een browser staat dat menu aan het eind van de eerste balk.',
      [
        'Kies het bestand.',
        'Kies {openInto.newPlace} om te laten staan wat nu open is, of laat het bestand de plaats van deze scope innemen.',
      ],
      'Een partner stuurt je zijn landschap. Je opent het op een nieuwe plek, naast dat van jou.',
      '{key:Mod+O}',
    ],
    'work.folder': [
      'Je werk in een map bewaren',
      'In een map bestaat je werk uit gewone bestanden. Je kunt ze synchroniseren, er reservekopieën van maken, en met git hun geschiedenis bewaren. Niet elke browser mag in mappen schrijven; de desktop-app kan het altijd.',
      '{menu.connect}, in het menu {menu.file}. In een browser staat dat menu aan het eind van de eerste balk.',
      ['Kies een lege map, of een map waarin al werk staat.', 'Werk uit deze browser kan mee.'],
      'Het team bewaart zijn architectuur naast zijn code, in één repository.',
      '{key:Mod+Shift+O}',
    ],
    'work.move': [
      'Je werk naar een andere plek brengen',
      'Werk dat in deze browser begon, kan verder in een map, of op een server die je team deelt.',
      '{frame.moveIt}, in het paneel dat {frame.yourWork} opent.',
      [
        'Kies de nieuwe plek.',
        'Biedt de app niet aan je werk mee te kopiëren, sla het dan op als werkbestand, en open dat op de nieuwe plek.',
      ],
      'Je probeerde het alleen uit. Nu doen twee collega’s mee, en verhuizen je borden naar de server.',
    ],
    'file.snapshot': [
      'Een momentopname vastleggen',
      'Een momentopname is een punt waar je naar terug kunt. De app stelt een beschrijving voor uit wat je hebt veranderd.',
      '{menu.snapshot}, in het menu {menu.file}. In een browser staat dat menu aan het eind van de eerste balk.',
      ['Zeg in een paar woorden wat er is veranderd.', 'Druk op {history.take}.'],
      'Voor de grote schoonmaak leg je een momentopname vast: “Zoals besproken in het overleg van mei”.',
    ],
    'file.history': [
      'Terugkijken naar wat er veranderde',
      'De geschiedenis vertelt per momentopname wat erbij kwam, veranderde en verdween, door wie en wanneer.',
      '{frame.more}, en dan {history.title}.',
      [
        'Kies een weergave of een besluit in plaats van {history.everything}, als alleen dat telt.',
        'Druk op een momentopname om te lezen wat er veranderde.',
      ],
      'Sinds wanneer wordt de Letter press uitgefaseerd? De geschiedenis van de scope weet het.',
    ],
    'file.restore': [
      'Terugzetten wat er was',
      'Haal één weergave, één tekst of de hele scope terug, zoals die er bij een momentopname voor stond. Je kunt het ongedaan maken.',
      '{history.title}: open een momentopname.',
      [
        'Kies voor de hele scope {history.restoreProject} in het menu van de momentopname.',
        'Kies voor één weergave of één tekst eerst die in plaats van {history.everything}. Dan biedt de momentopname {history.restore}.',
      ],
      'Iemand heeft gisteren het verkeerde bord verwijderd. Je zet het terug, en de rest blijft zoals het is.',
    ],
    'work.conflict': [
      'Kiezen tussen twee versies',
      'Als iemand anders dezelfde scope heeft gewijzigd, wordt er niets overschreven. Een balk bovenaan laat je kiezen.',
      'De balk {shell.changedElsewhere}, bovenaan.',
      [
        'Druk bij twijfel op {shell.saveACopy}: dan gaat er niets verloren.',
        'Druk op {shell.keepMine} of {shell.takeTheirs}.',
      ],
      'Je had dezelfde scope in twee tabbladen open. Je neemt de andere versie, want hier had je niets veranderd.',
    ],
    'work.notSaved': [
      'Als iets niet is opgeslagen',
      'Het paneel van je werk noemt elke wijziging die is geweigerd, met de reden. Ze blijft daar staan tot jij beslist.',
      '{frame.yourWork}, in de eerste balk.',
      [
        'Lees waarom, en los het op als je kunt.',
        'Druk op {common.tryAgain}, of op {work.putBack} om de wijziging weg te gooien.',
      ],
      'De schijf was vol. Je maakt ruimte en probeert het nog eens.',
    ],
    'work.remote': [
      'Een map met zijn remote synchroniseren',
      'Is de map een git-repository met een remote, dan kan de app wijzigingen ophalen als ze de map opent, en elke momentopname versturen.',
      '{prefs.thisMachine}, bij de voorkeuren.',
      [],
      'Drie architecten delen één repository, en krijgen elkaars momentopnamen.',
    ],
  },
  background: [
    {
      title: 'Waar werk bewaard wordt',
      text: `| Plek | Wie erbij kan | Waar je op let |
| --- | --- | --- |
| Deze browser | Alleen jij, op deze computer | Wie de gegevens van de browser wist, wist ook het werk. Sla af en toe een kopie op. |
| Een map | Wie de map kan openen | Synchroniseer die map, of bewaar elders een kopie. |
| Een server | Je collega’s, voor zover ze mogen | Wijzigingen worden meteen verstuurd. Zonder verbinding wachten ze op je computer. |
| Nergens | Alleen deze pagina | Het voorbeeld, bijvoorbeeld. Het is weg als je de pagina sluit. |

{frame.yourWork} zegt welke plek open is.`,
    },
    {
      title: 'Wat een werkbestand bevat',
      text: `Een werkbestand bevat alle scopes van de organisatie: weergaven, records, teksten, opmerkingen en afbeeldingen. De geschiedenis blijft achter. Jij kiest of de namen van mensen meegaan; zonder die namen blijven hun rollen staan, met een code in plaats van de naam. Namen die iemand in een tekst of een veld typte, blijven staan.`,
    },
  ],
}
