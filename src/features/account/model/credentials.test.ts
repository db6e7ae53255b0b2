// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import { i18n } from '#/foundation/i18n/i18n'
import english from '../../../../translations/en-US.json'
import { validateCode, validateEmail, validatePassword } from './credentials'

// The validators take their messages from `i18n`, so it must be filled with the same texts that
// the table expects.
i18n.init('en-US', english)

// Covers both sides of the upper limit for passwords, 20 and 21 characters, and 5 as one below the
// lower limit. `juno@lunor` fails because it has no dot with an ending after it.
test.each([
  [validateEmail, '', english.Login_EmailNoEmpty_Validation],
  [validateEmail, 'juno@lunor', english.Login_Email_Error],
  [validateEmail, 'juno.park+art@mail.lunor.app', ''],
  [validatePassword, '', english.Login_PasswordNoEmpty_Validation],
  [validatePassword, '12345', english.Login_Password_Length_Error],
  [validatePassword, '1'.repeat(21), english.Login_Password_Length_Error],
  [validatePassword, '1'.repeat(20), ''],
  [validateCode, '12345', english.Login_Code_Error],
  [validateCode, '123456', ''],
])('%o of %j says %j', (validate, value, verifyText) => {
  // An empty message in the table stands for a valid value.
  expect(validate(value)).toEqual({ isVerify: verifyText === '', verifyText })
})
