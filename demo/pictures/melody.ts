/**
 * Synthesises a named tune as a complete WAV file in memory: a 44-byte header, then one decaying
 * sine per beat of 0.4 seconds. Unknown names give undefined.
 */
const rate = 8000
const beat = 0.4

/** Semitones above A4; a dot is a rest. */
const tunes: Record<string, string> = {
  morning: '3 5 7 10 7 5 3 . 5 7 10 12 10 7 5 . 7 10 12 15 12 10 7 5 3 5 7 5 3 . . .',
  evening: '10 7 5 3 5 . 7 5 3 0 3 . 5 7 5 3 0 -2 0 . 3 5 7 10 7 5 3 0 3 . . .',
}

/** A quiet tune, as a recording (16 bit, one channel). */
export function playMelody(name: string) {
  const tune = Object.hasOwn(tunes, name.replace(/\.wav$/, '')) && tunes[name.replace(/\.wav$/, '')]
  if (!tune) return undefined
  const notes = tune.split(' ')
  const length = notes.length * beat * rate
  const file = Buffer.alloc(44 + length * 2)
  file.write('RIFF')
  file.writeUInt32LE(36 + length * 2, 4)
  file.write('WAVEfmt ', 8)
  file.writeUInt32LE(16, 16)
  file.writeUInt16LE(1, 20)
  file.writeUInt16LE(1, 22)
  file.writeUInt32LE(rate, 24)
  file.writeUInt32LE(rate * 2, 28)
  file.writeUInt16LE(2, 32)
  file.writeUInt16LE(16, 34)
  file.write('data', 36)
  file.writeUInt32LE(length * 2, 40)
  for (let at = 0; at < length; at += 1) {
    const time = (at / rate) % beat
    const note = notes[Math.floor(at / rate / beat)] ?? '.'
    // Twelve semitones double the pitch: 3 gives 440 * 2 ** 0.25, about 523 Hz.
    const tone = note === '.' ? 0 : Math.sin(2 * Math.PI * 440 * 2 ** (Number(note) / 12) * time)
    // Rises over the first 20 ms of a beat and fades to about a tenth by its end, so notes join
    // softly.
    file.writeInt16LE(Math.round(tone * 9000 * Math.min(1, time * 50) * Math.exp(-time * 6)), 44 + at * 2)
  }
  return Uint8Array.from(file)
}
