import { getCurrentScope, onScopeDispose } from 'vue'

type Handler<Carried> = (carried: Carried) => unknown
type Payload<Carried> = undefined extends Carried ? [carried?: Carried] : [carried: Carried]

export interface EventBus<Events> {
  /** Every handler has run when it returns. */
  emit<Name extends keyof Events>(name: Name, ...payload: Payload<Events[Name]>): void
  /** Ends with the page or control that is being set up, by `off`, or by the function it answers. */
  on<Name extends keyof Events>(name: Name, handler: Handler<Events[Name]>): () => void
  once<Name extends keyof Events>(name: Name, handler: Handler<Events[Name]>): () => void
  /** Without a handler: all of that name. */
  off<Name extends keyof Events>(name: Name, handler?: Handler<Events[Name]>): void
}

interface Listener {
  handler: Handler<never>
  once: boolean
  /** Two pages may listen with the same function, and one of them leaves first. */
  owner: unknown
}

/** `Events` lists every event with what it carries. */
export function createEventBus<Events>(): EventBus<Events> {
  const listeners = new Map<keyof Events, Listener[]>()
  const of = (name: keyof Events) => listeners.get(name) ?? []
  const drop = (name: keyof Events, leaves: (listener: Listener) => boolean) =>
    listeners.set(
      name,
      of(name).filter(listener => !leaves(listener)),
    )

  function listen<Name extends keyof Events>(name: Name, handler: Handler<Events[Name]>, once: boolean) {
    const owner = getCurrentScope()
    const known = of(name).find(listener => listener.handler === handler && listener.owner === owner)
    const listener = known ?? { handler, once, owner }
    listener.once &&= once
    if (!known) listeners.set(name, [...of(name), listener])

    const stop = () => void drop(name, other => other === listener)
    if (owner && !known) onScopeDispose(stop)
    return stop
  }

  return {
    emit(name, ...[carried]) {
      for (const handler of new Set(of(name).map(listener => listener.handler))) {
        // An earlier handler may have sent this one away.
        if (!of(name).some(listener => listener.handler === handler)) continue
        drop(name, listener => listener.handler === handler && listener.once)
        try {
          Promise.resolve(handler(carried as never)).catch(error => console.error(`event ${String(name)}`, error))
        } catch (error) {
          console.error(`event ${String(name)}`, error)
        }
      }
    },
    on: (name, handler) => listen(name, handler, false),
    once: (name, handler) => listen(name, handler, true),
    off: (name, handler) => void drop(name, listener => !handler || listener.handler === handler),
  }
}
