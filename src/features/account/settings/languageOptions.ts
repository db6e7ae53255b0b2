import type { Locale } from '#/foundation/i18n/locales'

/** The language picker's entries in its order, each in its own language. */
export const LANGUAGE_OPTIONS: { label: string; value: Locale }[] = [
  { label: 'English(US)', value: 'en-US' },
  { label: '中文 (简体)', value: 'zh-CN' },
  { label: '中文 (繁體)', value: 'zh-TW' },
  { label: 'हिंदी', value: 'hi-IN' },
  { label: 'Indonesia', value: 'id-ID' },
  { label: 'العربية', value: 'ar-SA' },
  { label: 'ภาษาไทย', value: 'th-TH' },
  { label: 'Bahasa Malay', value: 'ms-MY' },
  { label: '한국어', value: 'ko-KR' },
  { label: 'Tiếng Việt', value: 'vi-VN' },
  { label: 'Türkçe', value: 'tr-TR' },
  { label: 'Português', value: 'pt-BR' },
  { label: 'Español', value: 'es-MX' },
  { label: 'Deutsch', value: 'de-DE' },
  { label: '日本語', value: 'ja-JP' },
  { label: 'Русский', value: 'ru-RU' },
]
