import { cleanup } from '@testing-library/vue'
import axios from 'axios'
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach } from 'vitest'

// No unit test reaches the network: a test that wants answers asks for the local service.
axios.defaults.adapter = (config) =>
  Promise.reject(new Error(`No answer prepared for ${config.method?.toUpperCase()} ${config.url}`))

beforeEach(() => {
  localStorage.clear()
  sessionStorage.clear()
  setActivePinia(createPinia())
})
afterEach(cleanup)
