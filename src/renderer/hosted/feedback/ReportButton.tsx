/*
 * Draws a button that hands its problem to onReport, or nothing where no such function is given.
 */
import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { SourceProblem } from '#renderer/shell/sources/sourceProvider.ts'

/**
 * Without the time, so a problem can be offered here before it is dated.
 */
type ProblemNow = Omit<SourceProblem, 'at'>

/** Opens feedback about a problem. */
export type ReportProblem = (problem: ProblemNow) => void

interface ReportButtonProps {
  problem: ProblemNow
  /** Absent where nobody takes reports: then nothing offers it. */
  onReport: ReportProblem | undefined
  small?: boolean
}

export function ReportButton({ problem, onReport, small = false }: ReportButtonProps) {
  const { t } = useStrings()
  // An absent onReport comes out as undefined, which React draws as nothing.
  return (
    onReport && (
      <Button variant="quiet" size={small ? 'small' : 'normal'} onClick={() => onReport(problem)}>
        {t('hosted.feedback.report')}
      </Button>
    )
  )
}
