/** A new business case, for a person to fill in. */
export function businessCaseTemplate(): string {
  return [
    '```business-case',
    'currency: EUR',
    'discount rate: 10%',
    '',
    '| Line       | Year 0 | Year 1 | Year 2 | Year 3 | Year 4 | Year 5 |',
    '| ---------- | ------ | ------ | ------ | ------ | ------ | ------ |',
    '| Investment |        |        |        |        |        |        |',
    '| Benefit    |        |        |        |        |        |        |',
    '',
    '| Criterion | Weight | Score |',
    '| --------- | ------ | ----- |',
    '|           |        |       |',
    '```',
  ].join('\n')
}
