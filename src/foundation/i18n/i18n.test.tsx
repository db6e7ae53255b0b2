// @vitest-environment happy-dom

import { renderToStaticMarkup } from 'react-dom/server'
import { beforeEach, expect, test } from 'vitest'
import { pageHistory } from '#/foundation/platform/pageHistory'
import { visit } from '#/foundation/testPage.fixture'
import english from '../../../translations/en-US.json'
import { replaceLanguagePrefix } from './applyLocale'
import { i18n, type TextKey } from './i18n'
import { currentLocale, localizePath } from './localeNavigation'
import { matchBrowserLanguage } from './locales'
import { runCountLabel } from './runCountLabel'

const open = (path: string) => visit(`http://localhost${path}`)

// The texts and the stored language outlive a test, so each one starts from the English pack and
// no stored choice.
beforeEach(() => {
  localStorage.clear()
  i18n.init('en-US', english)
})

test('texts are filled in, missing ones are marked', () => {
  // Replaces the whole pack, so only these two keys exist. `runCountLabel` passes no `product`;
  // that comes from the brand's own variables.
  i18n.init('en-US', {
    AppDetails_RunCount_Label: '{number} run',
    AppDetails_RunCounts_Label: '{number} runs of {product}',
  })
  expect(runCountLabel('1')).toBe('1 run')
  expect(runCountLabel('1.2K')).toBe('1.2K runs of Lunor')
  expect(i18n.get('No_Such_Key' as TextKey)).toBe('❌❌❌')
  // Every plain object inherits `constructor`; the lookup takes own keys only, so it finds no
  // text.
  expect(i18n.find('constructor')).toBeUndefined()
})

test('markup comes from texts only, never from variables', () => {
  const render = (message: string, variables: Record<string, string>) => {
    i18n.init('en-US', { Test: message })
    return renderToStaticMarkup(i18n.getHtml('Test' as TextKey, variables))
  }
  // The variable is filled in after the tags were read, so its link comes out escaped. `a < b` and
  // `<script>` match none of the known tags and stay text.
  expect(render('<b>{name}</b><br>a < b <script>', { name: '<a href="x">me</a>' })).toBe(
    '<b>&lt;a href=&quot;x&quot;&gt;me&lt;/a&gt;</b><br/>a &lt; b &lt;script&gt;',
  )
  expect(render('<a href="{link}">Docs</a>', { link: '/docs' })).toContain('href="/docs"')
  expect(render('<a href="{link}">Docs</a>', { link: 'javascript:alert(1)' })).not.toContain('href')
})

// The whole first part is compared: `/idPhoto` merely begins like `id` and gets the prefix, while
// `/id/x` has it already. `xx` is no language key, so that page counts as English.
test.each([
  ['/ja/app/1', '/post/9', '/ja/post/9'],
  ['/app/1', '/post/9', '/post/9'],
  ['/id/app/1', '/idPhoto', '/id/idPhoto'],
  ['/id/app/1', '/id/x', '/id/x'],
  ['/ko', '/', '/ko'],
  ['/ko', 'tag/3', '/ko/tag/3'],
  ['/xx/y', '/a', '/a'],
])('on %s the path %s becomes %s', (page, path, localized) => {
  open(page)
  expect(localizePath(path)).toBe(localized)
})

test('the address decides the language; the stored choice only on the bare root', () => {
  localStorage.setItem('user_language', 'ja')
  open('/app/1')
  expect(currentLocale()).toBe('en-US')
  open('/')
  expect(currentLocale()).toBe('ja-JP')
  // An unknown stored key still wins over the browser's languages, and then yields the default
  // locale.
  localStorage.setItem('user_language', 'rubbish')
  expect(currentLocale()).toBe('en-US')
})

test.each([
  [['pt-PT'], 'pt-br'],
  [['zh-Hant-HK', 'en'], 'zh-tw'],
  [['zh'], 'zh'],
  [['xx', 'ja'], 'ja'],
  [['xx'], undefined],
])('a browser that prefers %j gets %s', (languages, key) => {
  expect(matchBrowserLanguage(languages)).toBe(key)
})

// An empty old key is no language key, so the new prefix goes in front. Going from `/ja` to
// English leaves an empty path, which becomes `/`.
test.each([
  ['/app/1?a=1', '', 'ja', '/ja/app/1?a=1'],
  ['/ja/app/1/', 'ja', 'en', '/app/1'],
  ['/ja', 'ja', 'en', '/'],
  ['/', '', 'de', '/de'],
])('%s moves from %j to %s', (page, oldKey, newKey, moved) => {
  open(page)
  // Visiting the pushed path makes it the page's address, where the result can be read.
  pageHistory.push = open
  replaceLanguagePrefix(oldKey, newKey)
  expect(window.location.pathname + window.location.search).toBe(moved)
})
