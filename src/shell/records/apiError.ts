/** What the service says when it refuses a request. */
export interface ApiErrorEnvelope {
  message?: string
  error?: {
    /** 3501 together with the status 422: some fields were refused. */
    code: number
    title?: string
    detail: string
    errors?: { message: string }[]
    /** What is wrong, by the field's name. */
    meta?: { validation_errors: Record<string, string[]> }
  }
}
