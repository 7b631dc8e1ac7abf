export interface Account {
  id: number
  email: string
  password: string
}

export function createAccount(): Account {
  return { id: 4711, email: 'ana@example.com', password: 'honeymoon' }
}
