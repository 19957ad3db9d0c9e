import { computed, reactive, ref } from 'vue'
import { $vFN } from '@/libs/facade'
import { loadBeside, lostOf, useRecord, useRows } from '@/libs/mixins/record'
import { useSubmit } from '@/libs/mixins/submit'
import type { deviceHolder, deviceIncomeSums } from '@/types/orbitan'
import { shopRolesOf, standingOf } from './roles'
import { orbitan } from './services'

/** Who the member is in the device programme, for `RoleCard` and for what the page itself owes to the member's roles. */
export function useRoleCard() {
  const roles = useRows<string>(() => orbitan('iden/index'))
  const standing = computed(() => standingOf(roles.value ?? []))
  const figure = <Data>(kind: 'info' | 'money' | 'income' | 'count') => {
    const record = useRecord<Data>(() => orbitan(standing.value[kind] ?? ''))
    return Object.assign(record, { refresh: () => standing.value[kind] && loadBeside(record) })
  }
  const info = figure<deviceHolder>('info')
  const balance = figure<{ money?: number | string }>('money')
  const income = figure<deviceIncomeSums>('income')
  const starts = figure<{ count?: number | string }>('count')
  const isReady = ref(false)

  async function showFigures() {
    await Promise.all([info, balance, income, starts].map(({ refresh }) => refresh()))
    isReady.value = true
  }

  /** Answers whether the roles have come. The figures follow. */
  async function load() {
    const isThere = await roles.load()
    // Without roles there are no figures to wait for.
    if (isThere) showFigures()
    else isReady.value = true
    return isThere
  }

  const { isBusy, submit } = useSubmit()

  async function scan() {
    const { value } = await $vFN.Tools.scanCode()
    const { scan: service, starts: path } = standing.value
    if (!value || !service) return
    await submit({
      request: orbitan(service, { no: value }),
      success: '操作成功',
      // A start costs money.
      renew: () => void showFigures(),
      lost: { what: '启动', records: path && { path } },
    })
  }

  return reactive({
    roles,
    /** For lists that depend on the roles. */
    needed: [roles],
    isLost: lostOf(roles),
    /** All figures have been asked for. */
    isReady,
    standing,
    shopRoles: computed(() => shopRolesOf(roles.value ?? [])),
    info,
    balance,
    income,
    starts,
    load,
    scan,
    isBusy,
  })
}

export type RoleCard = ReturnType<typeof useRoleCard>
