const files = new Map<string, File>()

const endings: Record<string, string> = { jpeg: 'jpg', quicktime: 'mov', 'svg+xml': 'svg', plain: 'txt' }

function nameFor(blob: Blob) {
  if (blob instanceof File && blob.name) return blob.name
  const [, kind] = /^[^/;]*\/([^/;]*)/.exec(blob.type) ?? []
  return kind ? `file.${endings[kind] ?? kind}` : 'file'
}

/** An address under which pictures, videos, canvases and uploads find the file until the app is loaded anew. */
export function localFile(blob: Blob, name = nameFor(blob)): string {
  const address = URL.createObjectURL(blob)
  files.set(address, new File([blob], name, { type: blob.type }))
  return address
}

/** The file behind a local address or a data URL, with its name, size and kind. Fails when there is none any more. */
export async function fileOf(address: string): Promise<File> {
  const known = files.get(address.replace(/#.*/, ''))
  if (known) return known

  // An empty address would fetch the app itself.
  const answer = address ? await fetch(address) : undefined
  if (!answer?.ok) throw new Error(`no file behind "${address}"`)
  const blob = await answer.blob()
  return new File([blob], nameFor(blob), { type: blob.type })
}
