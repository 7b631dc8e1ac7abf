/*
 * Builds the sign-up's hash router, whose guard decides before each navigation whether the
 * requested step may open. It asks `missingStep` for the earliest unanswered question and
 * redirects there. The answers come from the shared store through `isComplete`, so a pasted hash
 * obeys the same order as the buttons.
 */
import { createRouter, createWebHashHistory, type RouterHistory } from 'vue-router'
import { payoutTerms } from './chooser/payoutTerms'
import { goToRegistryPath } from './goToRegistryPath'
import { hasHoneymoon, isComplete, type ClassicStep } from './stepRules'

export { RouterView } from 'vue-router'

const classicSignupRoutes = {
  congratulations: () => import('./steps/ClassicCongratulationsStep.vue'),
  couple: () => import('./steps/ClassicCoupleStep.vue'),
  date: () => import('./steps/ClassicDateStep.vue'),
  type: () => import('./steps/ClassicTypeStep.vue'),
  destination: () => import('./steps/ClassicDestinationStep.vue'),
  currency: () => import('./steps/ClassicCurrencyStep.vue'),
  email: () => import('./steps/ClassicEmailStep.vue'),
  'tri-screen': () => import('./chooser/PaymentOptionChooser.vue'),
}

/**
 * The key order of `isComplete` is the order of the questions, so reordering that object changes
 * which steps are required first.
 */
const questions = Object.keys(isComplete) as ClassicStep[]

/** The first step before the given one that lacks answers. */
export function missingStep(name: string): ClassicStep | undefined {
  if (name === 'congratulations') return undefined
  const position = questions.indexOf(name as ClassicStep)
  // For "date" the position is 1, so only "couple" is checked. "tri-screen" is no question: its -1
  // becomes `undefined`, and the slice keeps every step, including "email".
  return questions.slice(0, position < 0 ? undefined : position).find((step) => !isComplete[step]())
}

export function createClassicSignupRouter(history: RouterHistory = createWebHashHistory()) {
  const router = createRouter({
    history,
    routes: [
      ...Object.entries(classicSignupRoutes).map(([name, component]) => ({
        path: `/${name}`,
        name,
        component,
      })),
      { path: '/:other(.*)*', redirect: { name: 'congratulations' } },
    ],
    scrollBehavior: (_to, _from, savedPosition) => savedPosition ?? { top: 0 },
  })
  router.beforeEach(({ name }) => {
    const missing = missingStep(String(name))
    if (missing) return { name: missing }
    if (name === 'destination' && !hasHoneymoon()) return { name: 'currency' }
    if (name !== 'email' || !isComplete.email()) return true
    // The account exists, so there is nothing left to answer.
    if (payoutTerms().payPalFee) return { name: 'tri-screen' }
    goToRegistryPath('/dashboard')
    // Cancels the navigation inside this page, since the registry app is replacing it.
    return false
  })
  return router
}
