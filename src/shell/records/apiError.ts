/** The body of an error response. */
export interface ApiErrorEnvelope {
  message?: string
  error?: {
    /** 3501 with status 422 means that fields are invalid. */
    code: number
    title?: string
    detail: string
    errors?: { message: string }[]
    /** Error messages by field name. */
    meta?: { validation_errors: Record<string, string[]> }
  }
}
