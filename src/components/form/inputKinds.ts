interface InputKind {
  type?: 'password' | 'tel' | 'email'
  inputmode?: 'numeric' | 'decimal'
  /** What the browser may fill in. */
  autocomplete?: string
  /** What of a text the field takes. */
  clean?(typed: string): string
}

/** Phone books write numbers with blanks and invisible marks, some keyboards with wide figures. */
const keep = (others: RegExp) => (typed: string) => typed.normalize('NFKC').replace(others, '')

/** What a field takes: the keyboard that opens for it and what fills it in. */
const inputKinds = {
  text: {},
  name: { autocomplete: 'name' },
  mobile: {
    type: 'tel',
    autocomplete: 'tel-national',
    clean: typed => keep(/\D/g)(typed).replace(/^(00)?86(?=1\d{10}$)/, ''),
  },
  email: { type: 'email', autocomplete: 'email' },
  code: { inputmode: 'numeric', autocomplete: 'one-time-code', clean: keep(/\D/g) },
  password: { type: 'password', autocomplete: 'current-password', clean: typed => typed.trim() },
  newPassword: { type: 'password', autocomplete: 'new-password', clean: typed => typed.trim() },
  idcard: { clean: keep(/[^\dXx]/g) },
  number: { inputmode: 'numeric', clean: keep(/\D/g) },
  /** With decimals, such as an amount. A zero that stood there gives way to what is typed behind it. */
  digit: {
    inputmode: 'decimal',
    clean: typed =>
      keep(/[^\d.]/g)(typed)
        .replace(/(\..*?)\..*/, '$1')
        .replace(/^0+(?=\d)/, ''),
  },
} satisfies Record<string, InputKind>

export type InputKindName = keyof typeof inputKinds

export const inputKindOf = (name: InputKindName): InputKind => inputKinds[name]
