/** What a JSON text of the server or of the device holds; nothing when it can't be read. */
export function readJson<T>(text: unknown): T | undefined {
  try {
    return JSON.parse(String(text)) ?? undefined
  } catch {
    return undefined
  }
}
