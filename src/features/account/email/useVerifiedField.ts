import { type ChangeEvent, useState } from 'react'
import type { Verification } from '../model/credentials'

/**
 * A field that says what is wrong once it was left, and stops saying so while one types. A patient one waits until it is
 * judged.
 */
export function useVerifiedField(
  verify: (value: string) => Verification,
  initialValue = '',
  isPatient = false,
) {
  const [value, setValue] = useState(initialValue)
  const [isJudged, setIsJudged] = useState(false)
  const [refusal, setRefusal] = useState('')
  const { isVerify, verifyText } = verify(value)

  return {
    value,
    isValid: isVerify,
    /** Shows what is wrong now. */
    judge: () => setIsJudged(true),
    /** Shows why the server did not take the value, until it changes. */
    refuse: setRefusal,
    fieldProps: {
      value,
      onChange: (event: ChangeEvent<HTMLInputElement>) => {
        setValue(event.target.value.trim())
        setIsJudged(false)
        setRefusal('')
      },
      onBlur: () => !isPatient && setIsJudged(true),
      verifyFn: () => !refusal && (isVerify || !isJudged),
      verifyText: refusal || verifyText,
    },
  }
}

export type VerifiedField = ReturnType<typeof useVerifiedField>
