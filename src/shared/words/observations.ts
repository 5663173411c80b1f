import type { WordRows } from './wordRows.ts'

/** Keys of observation, solution. */
export const observationsWords: WordRows = {
  'observation.mergedFromHeading': { en: 'From {label}', nl: 'Uit {label}', de: 'Aus {label}' },
  'observation.mergedFromHeadingScope': {
    en: 'From {label} in {scope}',
    nl: 'Uit {label} in {scope}',
    de: 'Aus {label} in {scope}',
  },
  'observation.refusedRootAddressed': {
    en: 'This has to stay a root cause, because it is addressed by {names}.',
    nl: 'Dit moet een grondoorzaak blijven, want het wordt aangepakt door {names}.',
    de: 'Das muss eine Grundursache bleiben, denn es wird durch {names} angegangen.',
  },
  'observation.refusedRootExplained': {
    en: 'This cannot become a root cause, because it is explained by {names}.',
    nl: 'Dit kan geen grondoorzaak worden, want het wordt verklaard door {names}.',
    de: 'Das kann keine Grundursache werden, denn es wird durch {names} erklärt.',
  },
  'observation.tplAffected': { en: 'Who is affected', nl: 'Wie er last van heeft', de: 'Wer betroffen ist' },
  'observation.tplEvidence': { en: 'Evidence', nl: 'Bewijs', de: 'Belege' },
  'observation.tplSaw': { en: 'What was seen', nl: 'Wat er te zien was', de: 'Was zu sehen war' },
  'observation.tplVerify': { en: 'How to verify it', nl: 'Hoe we dit nagaan', de: 'Wie wir das prüfen' },
  'observation.tplWhy': { en: 'Why we think so', nl: 'Waarom we dit denken', de: 'Warum wir das denken' },
  'solution.decisionAddresses': {
    en: 'It addresses these causes:',
    nl: 'Deze oplossing pakt de volgende oorzaken aan:',
    de: 'Diese Lösung geht folgende Ursachen an:',
  },
  'solution.decisionBad': {
    en: 'Bad, because the expected cost is {size}',
    nl: 'Slecht, want de verwachte investering is {size}',
    de: 'Schlecht, weil der erwartete Aufwand {size} ist',
  },
  'solution.decisionBecauseConfirmed': {
    en: '{experiment} confirmed it: {result}',
    nl: '{experiment} dit heeft bevestigd: {result}',
    de: '{experiment} dies bestätigt hat: {result}',
  },
  'solution.decisionBecauseConfirmedBare': {
    en: '{experiment} confirmed it',
    nl: '{experiment} dit heeft bevestigd',
    de: '{experiment} dies bestätigt hat',
  },
  'solution.decisionBecauseWaived': {
    en: 'no experiment was needed: {reason}',
    nl: 'er geen experiment nodig was: {reason}',
    de: 'kein Experiment nötig war: {reason}',
  },
  'solution.decisionChosen': {
    en: 'Chosen option: “{option}”, because {because}',
    nl: 'Gekozen optie: “{option}”, omdat {because}',
    de: 'Gewählte Option: „{option}“, weil {because}',
  },
  'solution.decisionConfirmation': {
    en: 'The measure is how often these observations are made from now on: {observations}',
    nl: 'Maatstaf is hoe vaak deze observaties voortaan worden gedaan: {observations}',
    de: 'Maßstab ist, wie oft diese Beobachtungen künftig gemacht werden: {observations}',
  },
  'solution.decisionConfirmationBare': {
    en: 'The measure is how often the observations behind it are made from now on.',
    nl: 'Maatstaf is hoe vaak de onderliggende observaties voortaan worden gedaan.',
    de: 'Maßstab ist, wie oft die zugrunde liegenden Beobachtungen künftig gemacht werden.',
  },
  'solution.decisionDriverBenefit': {
    en: 'Size of the benefit: {size}',
    nl: 'Omvang van de opbrengst: {size}',
    de: 'Umfang des Nutzens: {size}',
  },
  'solution.decisionDriverCost': {
    en: 'Size of the cost: {size}',
    nl: 'Omvang van de kosten: {size}',
    de: 'Umfang der Kosten: {size}',
  },
  'solution.decisionDropped': { en: 'dropped: {note}', nl: 'vervallen: {note}', de: 'verworfen: {note}' },
  'solution.decisionGood': {
    en: 'Good, because the expected benefit is {size}',
    nl: 'Goed, want de verwachte opbrengst is {size}',
    de: 'Gut, weil der erwartete Nutzen {size} ist',
  },
  'solution.decisionLeaveAsIs': {
    en: 'Leave things as they are',
    nl: 'Alles laten zoals het is',
    de: 'Alles so lassen, wie es ist',
  },
  'solution.decisionMore': {
    en: 'Drafted from solution {label}.',
    nl: 'Opgesteld op basis van oplossing {label}.',
    de: 'Entworfen auf Grundlage der Lösung {label}.',
  },
  'solution.gateAddresses': {
    en: 'Addresses a cause',
    nl: 'Pakt een oorzaak aan',
    de: 'Geht eine Ursache an',
  },
  'solution.gateBenefit': { en: 'Benefit estimated', nl: 'Opbrengst ingeschat', de: 'Nutzen eingeschätzt' },
  'solution.gateCost': { en: 'Cost estimated', nl: 'Kosten ingeschat', de: 'Kosten eingeschätzt' },
  'solution.gateDecisionAccepted': {
    en: 'Decision accepted',
    nl: 'Besluit aanvaard',
    de: 'Entscheidung angenommen',
  },
  'solution.gateExperimentConfirmed': {
    en: 'Confirmed by an experiment',
    nl: 'Bevestigd door een experiment',
    de: 'Durch ein Experiment bestätigt',
  },
  'solution.gateExperimentPlanned': {
    en: 'Experiment planned',
    nl: 'Experiment gepland',
    de: 'Experiment geplant',
  },
  'solution.gateHint.addresses': {
    en: 'Link the root cause that this solution would take away.',
    nl: 'Koppel de grondoorzaak die deze oplossing wegneemt.',
    de: 'Verknüpfen Sie die Grundursache, die diese Lösung beseitigt.',
  },
  'solution.gateHint.benefit': {
    en: 'Say how much it is expected to bring.',
    nl: 'Geef aan hoeveel het naar verwachting oplevert.',
    de: 'Geben Sie an, wie viel es voraussichtlich bringt.',
  },
  'solution.gateHint.cost': {
    en: 'Say how much it is expected to cost.',
    nl: 'Geef aan hoeveel het naar verwachting kost.',
    de: 'Geben Sie an, wie viel es voraussichtlich kostet.',
  },
  'solution.gateHint.decisionAccepted': {
    en: 'Have the decision about this solution accepted.',
    nl: 'Laat het besluit over deze oplossing aanvaarden.',
    de: 'Lassen Sie die Entscheidung über diese Lösung annehmen.',
  },
  'solution.gateHint.experimentConfirmed': {
    en: 'Conclude an experiment that confirms it, or say why none is needed.',
    nl: 'Rond een experiment af dat het bevestigt, of geef aan waarom dat niet nodig is.',
    de: 'Schließen Sie ein Experiment ab, das sie bestätigt, oder geben Sie an, warum keines nötig ist.',
  },
  'solution.gateHint.experimentPlanned': {
    en: 'Plan an experiment whose outcome could prove it wrong.',
    nl: 'Plan een experiment waaruit ook kan blijken dat het niet werkt.',
    de: 'Planen Sie ein Experiment, das die Lösung auch widerlegen könnte.',
  },
  'solution.gateHint.triedBefore': {
    en: 'List what was tried before, or say that nothing like it is known.',
    nl: 'Noteer wat er eerder is geprobeerd, of geef aan dat er niets bekend is.',
    de: 'Notieren Sie, was schon versucht wurde, oder geben Sie an, dass nichts bekannt ist.',
  },
  'solution.gateHint.validatedWith': {
    en: 'Name the people, roles or teams you checked it with.',
    nl: 'Noem de mensen, rollen of teams met wie je het hebt besproken.',
    de: 'Nennen Sie die Personen, Rollen oder Teams, mit denen Sie es besprochen haben.',
  },
  'solution.gateHint.whyNow': {
    en: 'Say why it would work now, when an earlier attempt did not.',
    nl: 'Geef aan waarom het nu wel zou werken, terwijl een eerdere poging mislukte.',
    de: 'Geben Sie an, warum es jetzt gelingen sollte, obwohl ein früherer Versuch scheiterte.',
  },
  'solution.gateTriedBefore': {
    en: 'Earlier attempts known',
    nl: 'Eerdere pogingen bekend',
    de: 'Frühere Versuche bekannt',
  },
  'solution.gateValidatedWith': {
    en: 'Checked with others',
    nl: 'Met anderen besproken',
    de: 'Mit anderen besprochen',
  },
  'solution.gateWhyNow': {
    en: 'Why it works now',
    nl: 'Waarom het nu wel werkt',
    de: 'Warum es diesmal gelingt',
  },
  'solution.gateWhyNowNoneKnown': {
    en: 'No earlier attempt to learn from',
    nl: 'Geen eerdere poging om van te leren',
    de: 'Kein früherer Versuch, aus dem man lernen kann',
  },
  'solution.questionAddsOnly': {
    en: 'Its plan only adds and retires nothing. What can go in return?',
    nl: 'Het plan voegt alleen toe en faseert niets uit. Wat kan er in ruil weg?',
    de: 'Der Plan fügt nur hinzu und löst nichts ab. Was kann dafür wegfallen?',
  },
  'solution.questionAdoptedUnplanned': {
    en: 'It is adopted, but no plan builds it. Who takes it on?',
    nl: 'Dit is aangenomen, maar geen plan voert het uit. Wie pakt het op?',
    de: 'Sie ist angenommen, aber kein Plan setzt sie um. Wer übernimmt das?',
  },
  'solution.questionProofWithdrawn': {
    en: 'No experiment confirms it any more. Does it still hold?',
    nl: 'Geen experiment bevestigt dit nog. Klopt het nog wel?',
    de: 'Kein Experiment bestätigt sie mehr. Trägt sie noch?',
  },
  'solution.questionWorksAround': {
    en: 'It addresses no root cause. Does it only work around the problem?',
    nl: 'Dit pakt geen grondoorzaak aan. Is het alleen een omweg om het probleem heen?',
    de: 'Sie geht keine Grundursache an. Umgeht sie das Problem nur?',
  },
  'solution.sizeLarge': { en: 'Large', nl: 'Groot', de: 'Groß' },
  'solution.sizeMedium': { en: 'Medium', nl: 'Middelgroot', de: 'Mittelgroß' },
  'solution.sizeSmall': { en: 'Small', nl: 'Klein', de: 'Klein' },
  'solution.tplAlternatives': { en: 'Alternatives', nl: 'Alternatieven', de: 'Alternativen' },
  'solution.tplCostsBenefits': { en: 'Costs and benefits', nl: 'Kosten en baten', de: 'Kosten und Nutzen' },
  'solution.tplIdea': { en: 'The idea', nl: 'Het idee', de: 'Die Idee' },
  'solution.tplRisks': { en: 'Risks', nl: 'Risico’s', de: 'Risiken' },
  'solution.tplSetUp': { en: 'How it is set up', nl: 'Hoe het is opgezet', de: 'Wie es aufgebaut ist' },
}
