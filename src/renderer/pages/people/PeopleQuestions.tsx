import { Dialog } from '#renderer/kit/dialogs/Dialog.tsx'
import { Hindrance } from '#renderer/kit/dialogs/Hindrance.tsx'
import { DraftArea, useDraftSurface } from '#renderer/kit/drafts/DraftArea.tsx'
import { leaveWithDrafts } from '#renderer/kit/drafts/leaveWithDrafts.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { AddPerson } from '#renderer/records/people/AddPerson.tsx'
import { CorrectPerson } from '#renderer/records/people/CorrectPerson.tsx'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { CsvImport } from './csv/CsvImport.tsx'
import { ForgetDialog } from './leaving/ForgetDialog.tsx'
import { LeavingDialog, TakeBackDialog } from './leaving/LeavingDialog.tsx'
import { RemoveDialog } from './leaving/RemoveDialog.tsx'
import { MergePerson } from './merging/MergePerson.tsx'
import { MergePick } from './merging/MergePick.tsx'
import { type PeopleQuestion, usePeoplePage } from './peoplePage.ts'
import { WhatWeHold } from './privacy/WhatWeHold.tsx'

/** The one question that the page asks now. */
export function PeopleQuestions({ question }: { readonly question: PeopleQuestion | undefined }) {
  const { people: register } = useParts()
  const { ask, saying } = usePeoplePage()
  switch (question?.kind) {
    case undefined:
      return null
    case 'add':
      return <AddDialog name={question.name ?? ''} />
    case 'import':
      return <CsvImport />
    case 'correct':
      return (
        <CorrectPerson
          person={question.person}
          register={register}
          saying={saying}
          onClose={() => ask(undefined)}
        />
      )
    case 'hold':
      return <WhatWeHold person={question.person} />
    case 'leave':
      return <LeavingDialog person={question.person} />
    case 'takeBack':
      return <TakeBackDialog person={question.person} />
    case 'forget':
      return <ForgetDialog person={question.person} />
    case 'remove':
      return <RemoveDialog person={question.person} />
    case 'mergePick':
      return <MergePick person={question.person} />
    case 'merge':
      return <MergePerson one={question.one} other={question.other} />
  }
}

function AddDialog({ name }: { readonly name: string }) {
  const { t } = useStrings()
  const { people: register } = useParts()
  const { ask, open, saying } = usePeoplePage()
  const surface = useDraftSurface()
  const close = () => ask(undefined)
  const leave = () => leaveWithDrafts(close, { surface })
  const read = (id: string) => {
    close()
    open(id)
  }
  return (
    <DraftArea surface={surface}>
      <Dialog
        open
        size="m"
        title={t('people.addTitle')}
        error={saying.said?.tone === 'error' ? saying.said.text : undefined}
        onClose={leave}
      >
        <Hindrance />
        <AddPerson
          register={register}
          saying={saying}
          initialName={name}
          onAdded={read}
          onUse={read}
          onCancel={leave}
        />
      </Dialog>
    </DraftArea>
  )
}
