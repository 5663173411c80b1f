import type { ChapterText } from '../helpText.ts'

export const chart: ChapterText = {
  title: 'Eenheden, en wie waar werkt',
  intro:
    'Het organogram toont de eenheden, wie daarin welke rol heeft, en aan wie ze rapporteren. De app tekent het uit wat de eenheden zeggen.',
  picture: 'Een organogram, met twee rollen die vacant zijn',
  sections: {
    'chart.read': [
      'Het organogram lezen',
      'Elk vak is een eenheid met het type, de naam en de rollen. Een rol die niemand heeft, is als vacant gemarkeerd.',
      'Een weergave van het type {org.newBoardChart}.',
      [
        'Kies aan het begin van de balk hoeveel niveaus je ziet, en onder {chart.peopleOn} welke rollen.',
        'Druk op een eenheid, en eronder op {chart.focusHere}, om alleen die tak te zien.',
        'Druk onderaan op de aantallen om te lezen wat aandacht vraagt.',
      ],
      'Met twee niveaus zie je de divisies en hun teams, en verder niets.',
    ],
    'chart.newUnit': [
      'Een eenheid toevoegen',
      'Een eenheid heeft een type, dat zegt welke rollen ze heeft en waarin ze mag staan.',
      '{chart.addShort}, in de balk van het organogram, of {chart.addInsideShort} onder de eenheid waarin ze komt te staan.',
      [
        'Kies het type en geef de eenheid een naam.',
        'Zeg welke scopes ze ondersteunt.',
        'Druk op {chart.addCreate}.',
      ],
      'Een derde district krijgt een eigen team, met dezelfde rollen als de andere twee.',
    ],
    'chart.assign': [
      'Iemand een rol geven',
      'Zeg wie een rol heeft, vanaf wanneer, en voor welk deel van de tijd.',
      'Druk op een vacante rol in het organogram, of op {unit.assign} bij de details van een eenheid.',
      [
        'Zoek de persoon.',
        'Geef de eerste dag, als dat niet vandaag is.',
        'Druk op {assign.save}.',
        'Wil je het later wijzigen, druk dan in het organogram op de persoon: {chart.assignmentCorrect}, of {chart.assignmentEndAsk}.',
      ],
      'Vanaf maart is Ada voor de helft van haar tijd product owner.',
    ],
    'chart.move': [
      'Een eenheid verplaatsen',
      'De mensen, rollen en applicaties gaan mee. Voor er iets verandert, zegt de app wat het met rapportagelijnen doet. Een reorganisatie op een latere dag zet je in een plan, onder {plan.units}.',
      'Sleep de eenheid op een andere, of druk erop, en eronder op {unitMove.open}.',
      ['Kies de nieuwe plek.', 'Lees wat er verandert.', 'Druk op {unitMove.move}.'],
      'District north gaat van Network naar Field service. De leider daar rapporteert dan aan iemand anders.',
    ],
    'chart.lines': [
      'De rapportagelijnen volgen',
      'Als er niets is aangegeven, rapporteert iedereen aan wie de eenheid leidt. Rollen, eenheden en mensen kunnen een eigen lijn hebben.',
      'Het menu {chart.linesOn}, in de balk van het organogram.',
      [
        'Druk op een persoon om te zien aan wie ze rapporteert, en wie aan haar.',
        'Druk ernaast op {holder.override} als ze aan iemand anders rapporteert dan haar rol zegt.',
      ],
      'De plaatsvervanger rapporteert aan de directeur, en alle anderen in het team aan hun leider.',
    ],
    'chart.exceptions': [
      'Zien wat van de regel afwijkt',
      'Een eenheid kan een lijn of een rol hebben die het type niet kent. Dat mag, en het organogram noemt het.',
      'Het menu {chart.linesOn}, in de balk van het organogram: {chart.linesExceptions}. De lijst staat dan naast het organogram.',
      [],
      'Eén team rapporteert aan een programma in plaats van aan zijn divisie. Doen er vier dat, dan klopt het type misschien niet.',
    ],
    'chart.interacts': [
      'Zeggen hoe twee eenheden samenwerken',
      'Ze werken samen aan één ding, de een helpt de ander, of de een gebruikt wat de ander aanbiedt.',
      '{interacts.title}, bij de details van een eenheid: {interacts.add}.',
      [],
      'Het platformteam biedt een dienst aan. De andere teams gebruiken hem zonder overleg.',
    ],
    'conway.verdict': [
      'Praten de juiste mensen met elkaar?',
      'Eenheden waarvan de applicaties gegevens uitwisselen, horen ook met elkaar te praten. De Conway-kaart zet beide naast elkaar, en toont waar er maar één van is.',
      'Een weergave van het type {org.newBoardConway}.',
      [
        'Begin met de lijst {conway.toLookAt} naast de kaart.',
        'Geef elke applicatie een eigenaar: anders kan de kaart niet zeggen wie er zou moeten praten.',
      ],
      'Billing krijgt elke nacht gegevens van Metering, maar de teams hebben nooit gezegd hoe ze samenwerken.',
    ],
    'conway.pair': [
      'Naar twee eenheden kijken',
      'Van twee eenheden zie je wat er tussen hun applicaties loopt, en wat ze over hun samenwerking zeggen.',
      'Op de Conway-kaart: druk op de cel of de lijn ertussen, of op hun namen in de lijst ernaast.',
      [
        'Lees waarom dit aandacht vraagt.',
        'Druk op {conway.sayHow} om vast te leggen hoe ze samenwerken, of op {conway.fine} als er niets hoeft te veranderen.',
      ],
      'Tussen twee teams lopen drie koppelingen. Je legt vast dat de een de ander een dienst biedt.',
    ],
    'conway.grid': [
      'De kaart als raster lezen',
      'Elke twee eenheden delen een cel, die zegt hoe ze tegenover elkaar staan.',
      '{conway.grid}, in de balk van de Conway-kaart.',
      ['Kies onder {conway.byOwner} hoe eenheden worden samengenomen, bijvoorbeeld per divisie.'],
      'Eén team heeft in bijna elke cel een teken: het moet met iedereen praten.',
    ],
    'conway.lines': [
      'De kaart als lijnen lezen',
      'De lijnen tussen applicaties, getekend tussen de eenheden van wie ze zijn. Waar niemand heeft gezegd hoe ze samenwerken, is de lijn gestreept.',
      '{conway.lines}, in de balk van de Conway-kaart.',
      ['Kies boven de lijnen welke je ziet: {conway.showAll}, of {conway.showUnsaid}.'],
      'Elke gestreepte lijn is een gesprek dat nog moet komen.',
    ],
    'chart.find': [
      'Een eenheid, een persoon of jezelf vinden',
      'Het organogram gaat naar wie je zoekt, en klapt open wat in de weg zit.',
      '{chart.findShort}, boven de lijst met eenheden naast het organogram. {chart.me} toont waar jij bent.',
      [],
      'Een nieuwe collega drukt op {chart.me}, en ziet aan wie hij rapporteert.',
    ],
    'chart.order': [
      'Eenheden op volgorde zetten',
      'Eenheden van één type staan naast elkaar in de volgorde die jij ze geeft.',
      '{chart.moveUp} en {chart.moveDown}, onder de lijst met eenheden naast het organogram.',
      [],
      'De districten staan van noord naar zuid.',
    ],
    'chart.remove': [
      'Een eenheid beëindigen of verwijderen',
      'Een eenheid die er echt was, kun je beter op een dag beëindigen: de geschiedenis blijft dan. Verwijder een eenheid alleen als die per ongeluk is gemaakt.',
      '{element.removeDelete}, in het menu bovenaan de details van een eenheid.',
      ['Druk op {unitDelete.endButton} voor een laatste dag, of op {dialog.deleteFromModelButton}.'],
      'Het projectbureau eindigt op 31 december. Tot dan staat het in het organogram.',
    ],
  },
}
