import boot from './hiking-boot.mp4?inline'

/** Things that turn before the camera, as data addresses. */
const films: Record<string, string> = { 'hiking-boot': boot }

/** The address of a thing's film, "" without one. */
export const film = (thing: string) => (Object.hasOwn(films, thing) ? `/media/film/${thing}.mp4` : '')

export function readFilm(name: string) {
  const thing = name.replace(/\.mp4$/, '')
  const address = Object.hasOwn(films, thing) ? films[thing] : undefined
  return address && Uint8Array.from(Buffer.from(address.split(',')[1] ?? '', 'base64'))
}
