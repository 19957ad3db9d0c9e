/** What iOS 15 learned only with its fourth update. */
const methods = {
  at(this: unknown[], place: number) {
    return this[place < 0 ? this.length + place : place]
  },
  findLastIndex(this: unknown[], fits: (value: unknown, place: number) => unknown) {
    let place = this.length - 1
    while (place >= 0 && !fits(this[place], place)) place -= 1
    return place
  },
  findLast(this: unknown[], fits: (value: unknown, place: number) => unknown) {
    return this[this.findLastIndex(fits)]
  },
}
for (const [name, value] of Object.entries(methods)) {
  if (!(name in Array.prototype)) Object.defineProperty(Array.prototype, name, { value })
}
Object.hasOwn ??= (record, name) => Object.getOwnPropertyDescriptor(Object(record), name) !== undefined

export {}
