import type { MessageBox } from '#desktop/runtime.ts'

type Say = (key: string) => string

export function unsavedQuestion(say: Say): MessageBox {
  return {
    type: 'warning',
    title: say('window.unsavedTitle'),
    message: say('window.unsavedMessage'),
    detail: say('window.unsavedDetail'),
    buttons: [say('window.closeAnyway'), say('window.keepOpen')],
    default: 1,
    cancel: 1,
  }
}

export function hangingQuestion(say: Say): MessageBox {
  return {
    ...unsavedQuestion(say),
    message: say('window.hangsMessage'),
    detail: say('window.hangsDetail'),
    buttons: [say('window.closeAnyway'), say('window.wait')],
  }
}
