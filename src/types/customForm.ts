/** One answer of a form that the tenant designed. A submission is the JSON text of a list of them. */
export interface customFormAnswer {
  label: string
  value: string | string[] | boolean
}
