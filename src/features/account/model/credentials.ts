import { i18n } from '#/foundation/i18n/i18n'

const EMAIL_PATTERN = /^[a-zA-Z0-9._%+-]+@[a-zA-Z0-9.-]+\.[a-zA-Z]{2,}$/
/** Without the country, which is China. */
const PHONE_PATTERN = /^\d{11}$/
const CODE_PATTERN = /\d{6}/
const PASSWORD_MIN_LENGTH = 6
const PASSWORD_MAX_LENGTH = 20

/** Longer than the rules allow, so that a long password is refused instead of cut. */
export const CREDENTIAL_MAX_LENGTH = 40
export const CODE_LENGTH = 6

/** Whether a value will do, and if not, what to do about it. */
export type Verification = { isVerify: boolean; verifyText: string }

const VALID: Verification = { isVerify: true, verifyText: '' }
const invalid = (verifyText: string): Verification => ({ isVerify: false, verifyText })

export function validateEmail(email: string): Verification {
  if (!email) return invalid(i18n.get('Login_EmailNoEmpty_Validation'))
  return EMAIL_PATTERN.test(email) ? VALID : invalid(i18n.get('Login_Email_Error'))
}

export function validatePassword(password: string): Verification {
  if (!password) return invalid(i18n.get('Login_PasswordNoEmpty_Validation'))
  const isLongEnough = password.length >= PASSWORD_MIN_LENGTH && password.length <= PASSWORD_MAX_LENGTH
  return isLongEnough ? VALID : invalid(i18n.get('Login_Password_Length_Error'))
}

export function validatePhone(phone: string): Verification {
  if (!phone) return invalid(i18n.get('Login_PhoneNoEmpty_Validation'))
  return PHONE_PATTERN.test(phone) ? VALID : invalid(i18n.get('Login_Phone_Error'))
}

export function validateCode(code: string): Verification {
  if (!code) return invalid(i18n.get('Login_PhoneCodeNoEmpty_Validation'))
  return CODE_PATTERN.test(code) ? VALID : invalid(i18n.get('Login_Code_Error'))
}
