import { ref } from 'vue'
import { showToast } from '@/runtime/notices'

/** An amount that is typed on the app's own keys: nine characters at most, two of them behind the point. */
export function useAmountKeys(tooLong: string) {
  const amount = ref('')

  function press(key: string) {
    const before = amount.value
    if (key === '.' && before.includes('.')) return
    if (before.length >= 9) return showToast({ title: tooLong })

    const typed = before || key !== '.' ? before + key : '0.'
    amount.value = typed.replace(/(\.\d\d).+/, '$1')
    if (typed !== amount.value) showToast({ title: '只支持小数点后两位' })
  }

  return {
    amount,
    press,
    backspace() {
      amount.value = amount.value.slice(0, -1)
    },
  }
}
