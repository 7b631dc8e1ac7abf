/*
 * Combines the state of many stores into ten set-up steps, a percentage and a few flags about
 * payments. The computed values read the other stores directly, so a change there shows here
 * without a new load. Loading goes through `gather`, which passes `load` or `ensure` on to the
 * needed stores and sets `_ts` once all have succeeded. When the percentage reaches 100, `isLive`
 * turns false and `finishOnce` may report to the server.
 */
import { defineStore } from 'pinia'
import { computed, ref } from 'vue'
import { FRAUD_STATUS_REVIEW_REQUIRED } from '@/shell/appConstants'
import { hasCoverPhoto } from '../rules/coupleRules'
import { useAssistantStore } from './assistant'
import { useContactInfoStore } from './contact_info'
import { useCountriesSupportedStore } from './countriessupported'
import { useDetailStore } from './detail'
import { useItemsStore } from './items'
import { usePaymentIssuesStore } from './payment_issues'
import { usePaymentTypeStore } from './payment_type'
import { usePremiumSettingStore } from './premiumsetting'
import { useRsvpSettingsStore } from './rsvp_settings'
import { useSiteModulesStore } from './site_modules'
import { useStripeSettingsStore } from './stripe_settings'
import { useUserStore } from './user'
import { useUserAttributesStore } from './user_attributes'
import { useUserImagesStore } from './user_images'

/**
 * Ten steps of 10 make exactly 100. An eleventh step would give 110 when all are done, and the
 * comparison with `COMPLETE` in `finishOnce` would no longer match, so change both together with
 * the list in `progressValue`.
 */
const STEP = 10
const COMPLETE = 100

/** The progress of the set-up, derived from the other stores. */
export const useChecklistStore = defineStore('checklist', () => {
  const assistant = useAssistantStore()
  const countriessupported = useCountriesSupportedStore()
  const detail = useDetailStore()
  const items = useItemsStore()
  const issues = usePaymentIssuesStore()
  const payment = usePaymentTypeStore()
  const design = usePremiumSettingStore()
  const images = useUserImagesStore()
  const siteModules = useSiteModulesStore()
  const attributes = useUserAttributesStore()
  const stripe = useStripeSettingsStore()
  const rsvp = useRsvpSettingsStore()
  const user = useUserStore()

  const contact = useContactInfoStore()

  // Stays 0 until every needed store has loaded once.
  const _ts = ref(0)
  // `gather` and `isOutdated` both go through this list, so a store that a new step reads belongs
  // here. The user store is not in it: whoever loads the checklist loads the user separately.
  const needed = [
    assistant,
    detail,
    items,
    payment,
    issues,
    design,
    images,
    siteModules,
    countriessupported,
    attributes,
    stripe,
    rsvp,
  ]

  // `Number` lets both 1 and '1' count; a missing value becomes NaN and counts as no website.
  const usingSite = computed(() => Number(user.use_site) === 1)
  // Accounts in the US with US dollars are left out, because `isStopped` asks for gifts from
  // abroad only for the others.
  const isStripeInternational = computed(
    () =>
      payment.isStripe &&
      !payment.isUsUsd &&
      countriessupported.isStripeSupported(payment.countrycode, payment.currencycode),
  )
  /** Whether guests cannot pay online. Also used by the payment settings, and the same as in the guests' checkout. */
  const isStopped = computed(() =>
    payment.isStripe
      ? isStripeInternational.value && !stripe.takesGiftsAbroad
      : issues.hasCurrentPaymentIssues(payment.online_payment_type),
  )
  // All three must hold: a payment type that is ready does not count while the account awaits a
  // fraud review or guests cannot pay online.
  const paymentDone = computed(
    () => user.fraud_status !== FRAUD_STATUS_REVIEW_REQUIRED && !isStopped.value && payment.paymentReady,
  )
  // With a website, only its cover photo counts; without one, any uploaded image does.
  const haveImage = computed(() =>
    usingSite.value ? hasCoverPhoto(siteModules.cover) : images.imageCount > 0,
  )
  const hasCustomizedRegistry = computed(() => design.customized)
  const needToShowTwox = computed(
    () =>
      payment.isBalance &&
      payment.countrycode === 'US' &&
      payment.currencycode === 'USD' &&
      detail.weddingEligibleFor2x,
  )

  // Each step weighs the same: with four truthy entries of ten, the result is 4 * 10 = 40. The
  // last entry depends on the kind of registry, so that the number of steps stays ten either way.
  const progressValue = computed(() => {
    const steps = [
      paymentDone.value,
      user.emailVerified,
      attributes.hasSharedActivity,
      user.hasHashTag,
      hasCustomizedRegistry.value,
      detail.dateAndLocation,
      detail.honeymoonDestination,
      items.hasItems,
      haveImage.value,
      usingSite.value ? rsvp.rsvp_form_enabled : assistant.hasContactPerson,
    ]
    return steps.filter(Boolean).length * STEP
  })

  /** All stores that the steps depend on. */
  async function gather(how: 'load' | 'ensure'): Promise<true> {
    // With `ensure`, the late share is looked for only while the attributes have never been
    // loaded. Nothing waits for this chain and its errors are just logged; a failure of the
    // attributes themselves still rejects through `needed` below.
    if (how === 'load' || attributes._ts === 0) {
      void attributes.load().then(attributes.reloadUserAttributesIfNoSharedActivity).catch(console.debug)
    }
    // No step depends on it.
    void Promise.allSettled([contact[how]()])
    // Rejects with the first failure, which skips the new `_ts`, but the other stores go on
    // loading. A later `ensure` therefore requests only what is missing.
    await Promise.all(needed.map((module) => module[how]()))
    _ts.value = Date.now()
    return true
  }

  return {
    _ts,
    /** The partner can do a step at any time. Once all are done, the many requests are not worth it. */
    isLive: computed(() => progressValue.value < COMPLETE),
    isOutdated: computed(() => needed.some(({ isOutdated }) => isOutdated)),
    // `load` asks every store to load again, while `ensure` leaves those alone that already have
    // their data.
    load: () => gather('load'),
    ensure: () => gather('ensure'),
    usingSite,
    dateAndLocation: computed(() => detail.dateAndLocation),
    honeymoonDestination: computed(() => detail.honeymoonDestination),
    emailVerified: computed(() => user.emailVerified),
    hasHashTag: computed(() => user.hasHashTag),
    hasItems: computed(() => items.hasItems),
    hasAddedItems: computed(() => items.hasAddedItems),
    haveImage,
    hasCustomizedRegistry,
    hasContactPerson: computed(() => assistant.hasContactPerson),
    rsvpFormEnabled: computed(() => rsvp.rsvp_form_enabled),
    paymentDone,
    isStripeInternational,
    isStopped,
    hasSharedActivity: computed(() => attributes.hasSharedActivity),
    hasFinishedChecklist: computed(() => attributes.hasFinishedChecklist),
    weddingDateTitle: computed(
      () => `Set ${user.is_anniversary_event ? 'Celebration' : 'Wedding'} Date and Location`,
    ),
    honeymoonTitle: computed(
      () => `Set ${user.is_anniversary_event ? 'Anniversary Trip' : 'Honeymoon'} Destination`,
    ),
    needToShowTwox,
    progressValue,

    /** Reports to the server once all steps are done. */
    async finishOnce(): Promise<void> {
      // The flag from the attributes keeps a finished couple from being reported again. At 90,
      // nothing is sent.
      if (progressValue.value === COMPLETE && !attributes.hasFinishedChecklist)
        await attributes.markChecklistFinished()
    },
  }
})
