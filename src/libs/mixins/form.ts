import { reactive } from 'vue'

/**
 * The fields of a form. `fill` lays a record in wherever the member has changed nothing since the last filling, so a
 * late answer takes nothing typed away. What is chosen together, such as a region, is one field.
 */
export function useForm<Fields extends object>(start: Fields) {
  const form = reactive({ ...start }) as Fields
  const filled = { ...form }

  function fill(record: Partial<Fields>) {
    for (const name of Object.keys(start) as (keyof Fields)[]) {
      const value = record[name]
      if (value === undefined || form[name] !== filled[name]) continue
      form[name] = value
      // Read back, because a record in a reactive one is another object.
      filled[name] = form[name]
    }
  }

  return { form, fill }
}
