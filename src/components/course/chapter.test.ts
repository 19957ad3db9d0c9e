/*
 * Checks `mayOpen` row by row: each chapter is tried once for a member who hasn't bought the
 * course and once for a buyer, for whom the answer must be true however the chapter is marked.
 */
import { expect, it } from 'vitest'
import type { courseChapter } from '@/types/course'
import { mayOpen } from './chapter'

/**
 * 2 alone counts as text, so 0 can stand for the other types.
 */
const [film, text] = [0, 2]

it.each<[string, number, Partial<courseChapter>, boolean]>([
  ['a free text', text, { is_gratis: 1 }, true],
  ['a text that nobody calls free', text, {}, false],
  ['a text to try', text, { is_gratis: 0, is_try: 1 }, false],
  ['a free film', film, { is_gratis: 1 }, true],
  ['a film that nobody calls paid', film, {}, true],
  ['a paid film to try', film, { is_gratis: 0, is_try: 1 }, true],
  ['a paid film', film, { is_gratis: 0, is_try: 0 }, false],
])('opens or keeps back %s, and opens all to buyers', (_, type, own, isOpen) => {
  const chapter = { id: 1, name: '', type, ...own }
  expect([mayOpen({ buy: 0 }, chapter), mayOpen({ buy: 1 }, chapter)]).toEqual([isOpen, true])
})
