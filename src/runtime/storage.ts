export interface Storage<Keys> {
  /** A missing key reads as "". What is read is a copy. */
  get<Key extends keyof Keys & string>(key: Key): Keys[Key] | ''
  /** Answers false when the device refuses the value, which then lasts for this run only. */
  set<Key extends keyof Keys & string>(key: Key, value: Keys[Key]): boolean
  remove(key: keyof Keys & string): void
  /** Removes everything that is kept on the device. */
  clear(): void
  /** Another window of the app has changed the value. */
  onOtherWindow(key: keyof Keys & string, step: () => void): void
}

/** What the device refused. */
const refused = new Map<string, string>()

/** Values kept on the device, each as JSON text under its own key. `Keys` lists what each key carries. */
export function createStorage<Keys>(): Storage<Keys> {
  return {
    get(key) {
      const text = onDevice(() => localStorage.getItem(key)) ?? refused.get(key)
      return text === undefined ? '' : parse(text)
    },

    set(key, value) {
      const text: string | undefined = JSON.stringify(value)
      if (text === undefined) {
        remove(key)
        return true
      }
      try {
        localStorage.setItem(key, text)
        refused.delete(key)
        return true
      } catch (error) {
        console.error(`storage: "${key}" lasts for this run only`, error)
        remove(key) // or the next run would find the value before
        refused.set(key, text)
        return false
      }
    },

    remove,

    clear() {
      refused.clear()
      onDevice(() => localStorage.clear())
    },

    onOtherWindow: (key, step) =>
      // Without a key everything was removed.
      addEventListener('storage', event => (event.key === key || event.key === null) && step()),
  }
}

function remove(key: string) {
  refused.delete(key)
  onDevice(() => localStorage.removeItem(key))
}

/** A browser that may keep nothing refuses even to hand out `localStorage`. */
function onDevice<T>(step: () => T): T | undefined {
  try {
    return step()
  } catch {
    return undefined
  }
}

function parse(text: string) {
  try {
    return JSON.parse(text)
  } catch {
    return text // written by someone else
  }
}
