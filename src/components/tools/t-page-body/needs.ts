/** What a page can't do without, as its records hold it: undefined until it is there, null when there is none. */
export type Needs = readonly unknown[]

/** Something of it isn't there, so that the frame stands for the content. */
export const lacks = (needs: Needs = []) => needs.some(one => one === undefined || one === null)
