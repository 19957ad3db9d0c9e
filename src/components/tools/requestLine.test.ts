import { expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { useRequestLine } from './requestLine'

/** A drawing that ends when the test says so. */
function aDrawing() {
  let finish = (_: string) => {}
  const result = new Promise<string>(resolve => {
    finish = resolve
  })
  return { make: () => result, finish }
}

function openLine() {
  const page = effectScope()
  const serve = page.run(useRequestLine) as ReturnType<typeof useRequestLine>
  const answers: string[] = []
  const ask = (make: () => Promise<string>) => serve(make, 'none', answer => answers.push(answer))
  return { page, answers, ask }
}

it('draws one request after another and goes on after a failed one', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  const { answers, ask } = openLine()
  const first = aDrawing()
  const second = vi.fn().mockRejectedValue(new Error('no canvas'))

  ask(first.make)
  ask(second)
  ask(async () => 'third')
  await Promise.resolve()
  expect(second).not.toHaveBeenCalled()
  first.finish('first')

  await vi.waitFor(() => expect(answers).toEqual(['first', 'none', 'third']))
})

it('answers with nothing, and once, when the page closes', async () => {
  const { page, answers, ask } = openLine()
  const first = aDrawing()
  const second = vi.fn()
  ask(first.make)
  ask(second)
  await Promise.resolve()

  page.stop()
  expect(answers).toEqual(['none', 'none'])
  first.finish('first')
  await new Promise(resolve => setTimeout(resolve))

  expect(answers).toHaveLength(2)
  expect(second).not.toHaveBeenCalled()
})
