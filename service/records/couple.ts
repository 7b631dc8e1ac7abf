/** One couple's whole life with the service. */
export interface Couple {
  id: number
  email: string
  password: string
}

export function createCouple(): Couple {
  return { id: 4711, email: 'ana@example.com', password: 'honeymoon' }
}
