import type { ChapterText } from '../helpText.ts'

export const technology: ChapterText = {
  title: 'See what runs on what',
  intro:
    'A technology landscape shows what applications need: the services that they use, and the platforms that deliver and run them. It is drawn from what the scopes say.',
  picture: 'Applications, the services they use, and the platforms below',
  sections: {
    'technology.select': [
      'See what something stands on',
      'Press a card, and its whole chain lights up: what it needs, and what leans on it. The panel says the same in words.',
      'A technology landscape.',
      ['Press an application, a service or a platform.', 'Read at the side what leans on it.'],
      'Press “Message exchange”: twelve applications cannot do without it.',
    ],
    'technology.use': [
      'Say what an application uses',
      'Drag an application onto a service that it uses, or onto a platform that it runs on.',
      'A technology landscape, or {field.uses} in the details of an application.',
      [],
      'The new customer portal needs sign-in: drag it onto “Sign-in”.',
    ],
    'technology.matrix': [
      'Fill in many uses at once',
      'The matrix has a row for each application and a column for each service. Beside the name you read what it runs on.',
      '{landscape.matrix}, in the bar of a technology landscape.',
      ['Walk through the cells with the arrow keys.', 'Press the space bar to set or remove a use.'],
      'In half an hour you go through thirty applications with their teams.',
      '{key:Space}',
    ],
    'technology.platformReport': [
      'What if a platform went?',
      'The report lists every application that depends on a platform, and how: it runs there, or uses a service of it.',
      '{register.platformReport}, with a platform chosen in the register, or {landscape.ifItWent} in the menu of its details on a technology landscape.',
      [],
      'The contract of a data centre ends. The report is the list of whom to call.',
    ],
    'technology.serviceReport': [
      'What if a service went?',
      'The report says who uses a service, and who would be left without it on the day it goes.',
      '{register.serviceReport}, with a service chosen in the register, or {landscape.ifItWent} in the menu of its details on a technology landscape.',
      [],
      'Night jobs stop next year. Two of the five applications are gone by then; three need something new.',
    ],
    'technology.add': [
      'Add a service or a platform',
      'Add it where it is looked after. Other scopes can then use it.',
      'In the columns of a technology landscape: {landscape.addService} and {landscape.addPlatform}.',
      [],
      'The platform team adds “Container platform” in its own scope.',
    ],
    'technology.show': [
      'Choose what the landscape shows',
      'Fold groups, leave out lines, look only at what the chosen card touches, or colour the applications by their owner.',
      '{landscape.show} and {kit.colour}, in the bar of a technology landscape.',
      [],
      'With two hundred lines on the screen, you show only those of one application.',
    ],
  },
  background: [
    {
      title: 'Platforms, services, and what comes along',
      text: `A **platform** is something that things run on: a data centre, a cloud, a database. A **service** is what a platform offers to applications, such as sign-in or backup.

An application that runs on a platform gets some services with it. These are marked as coming with its hosting: you don’t have to write them down one by one.`,
    },
  ],
}
