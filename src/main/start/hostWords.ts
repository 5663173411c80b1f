import type { RuntimeWords } from '#desktop/runtime.ts'
import { acceleratorName, isMac } from '#shared/words/keyNames.ts'
import type { Language } from '#shared/words/languages.ts'
import { t } from '#shared/words/translate.ts'

import { APP_NAME } from './application.ts'

/** What the host says by itself, in the language that a page last reported. */
export class HostWords {
  #language: Language | undefined

  get language(): Language | undefined {
    return this.#language
  }

  report(language: Language): void {
    this.#language = language
  }

  readonly say = (key: string): string => t(this.#language, key, { app: APP_NAME })

  readonly keyNames = (accelerator: string): string => acceleratorName(accelerator, isMac(), this.#language)

  readonly ofWindows = (): RuntimeWords => ({
    menuBar: this.say('menubar.bar'),
    cancel: this.say('common.cancel'),
    choose: this.say('window.choose'),
    save: this.say('common.save'),
    folder: this.say('window.folder'),
    fileName: this.say('window.fileName'),
    folderName: this.say('window.folderName'),
    newFolder: this.say('window.newFolder'),
    create: this.say('window.create'),
    folderAbove: this.say('window.folderAbove'),
    noFolders: this.say('window.noFolders'),
    cannotOpen: this.say('window.cannotOpen'),
    cannotCreate: this.say('window.cannotCreate'),
    alreadyThere: this.say('window.alreadyThere'),
    replace: this.say('window.replace'),
  })
}
