import { cleanup } from '@testing-library/vue'
import axios from 'axios'
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach } from 'vitest'

// No unit test reaches the network: a test that wants answers asks for the local service.
const refuse = (request: string) => Promise.reject(new Error(`No answer prepared for ${request}`))
axios.defaults.adapter = ({ method, url }) => refuse(`${method?.toUpperCase()} ${url}`)
globalThis.fetch = (request) => refuse(String(request))

beforeEach(() => {
  localStorage.clear()
  sessionStorage.clear()
  setActivePinia(createPinia())
})
afterEach(cleanup)
