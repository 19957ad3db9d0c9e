interface Room {
  width: number
  /** What the three dots of a cut text take. */
  fontSize: number
  maxRow: number
}

// Where it is missing, an emoji that is joined from several may be broken apart.
const segmenter = 'Segmenter' in Intl ? new Intl.Segmenter() : undefined
const lettersOf = (text: string) => (segmenter ? Array.from(segmenter.segment(text), part => part.segment) : [...text])

/** Breaks a text into rows at any letter. One that needs more than `maxRow` rows ends in three dots. */
export function wrapText(text: string, { width, fontSize, maxRow }: Room, measure: (text: string) => number): string[] {
  if (!text || maxRow < 1) return []

  const rows = ['']
  for (const letter of lettersOf(text.replace(/\r\n?/g, '\n'))) {
    const row = rows[rows.length - 1]
    if (letter === '\n') rows.push('')
    // A letter that is too wide for any row gets one of its own.
    else if (row && measure(row + letter) >= width) rows.push(letter)
    else rows[rows.length - 1] += letter

    if (rows.length > maxRow)
      return [...rows.slice(0, maxRow - 1), `${cut(rows[maxRow - 1] ?? '', width - fontSize, measure)}...`]
  }
  return rows
}

function cut(row: string, width: number, measure: (text: string) => number) {
  let kept = ''
  for (const letter of lettersOf(row)) {
    if (measure(kept + letter) >= width) break
    kept += letter
  }
  return kept
}
