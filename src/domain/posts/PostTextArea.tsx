import type { ComponentProps } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { Toast } from '#/foundation/util/Toast'
import { TextArea } from '#/ui-kit/controls/TextArea'

const MAX_LENGTH = 300

interface PostTextAreaProps extends Omit<ComponentProps<'textarea'>, 'value' | 'onChange'> {
  value: string
  onChange: (value: string) => void
}

/** What somebody says about a thing they show to others. Whoever writes too much is told. */
export function PostTextArea({ value, onChange, maxLength = MAX_LENGTH, ...rest }: PostTextAreaProps) {
  function type(words: string) {
    const isTooLong = words.trim().length > maxLength
    if (isTooLong) Toast.error(i18n.get('PostDetails_Content_Exceed_Toast'))
    onChange(isTooLong ? words.slice(0, maxLength) : words)
  }

  return (
    <TextArea
      // An empty field would count as left to right, and so would its placeholder.
      dir={value ? 'auto' : undefined}
      aria-label={i18n.get('PostPublishPage_Initial_Text')}
      placeholder={`${i18n.get('PostPublishPage_Initial_Text')}...`}
      {...rest}
      value={value}
      onChange={({ target }) => type(target.value)}
    />
  )
}
