const files = import.meta.glob<string>('./clips/*', { query: '?inline', import: 'default', eager: true })

/** Names of the clips that `scripts/clips.mjs` draws. */
export type Clip =
  | 'basketball'
  | 'blind-box'
  | 'cake'
  | 'coffee'
  | 'headphones'
  | 'invite-prize'
  | 'lipstick'
  | 'noodles'
  | 'plant'
  | 'recharge'
  | 'red-packet'
  | 'secondary-card'
  | 'sneaker'
  | 'strawberry'
  | 'suitcase'
  | 'teddy'
  | 'tent'

/** What members' clips have in common, as their publishers have sent it. Those about campaigns are wide. */
export const clip = (name: Clip) => ({
  url: `/media/clip/${name}.mp4`,
  cover: `/media/clip/${name}.webp`,
  width: 360,
  height: 640,
  seconds: 6,
})

export function readClip(name: string) {
  const content = Object.hasOwn(files, `./clips/${name}`) ? files[`./clips/${name}`] : undefined
  return content === undefined ? undefined : Uint8Array.from(Buffer.from(content.split(',')[1] ?? '', 'base64'))
}
