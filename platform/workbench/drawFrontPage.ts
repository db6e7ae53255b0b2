/*
 * Puts together the first page that somebody sees: words, an account to try and links on one side,
 * the running client in a frame on the other. Two scripts go with it: one prepares the client's
 * storage, the other keeps asking for mail and shows the code in it.
 */
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { escapeText } from '../util/escapeText'
import { drawPage, readBrandFile } from './drawPage'

const WAYS = [
  ['mail', 'Mail', 'The codes that new accounts are asked for'],
  ['events', 'Events', 'What the client counts while you use it'],
  ['reports', 'Reports', 'Errors, should there be any'],
  ['kit', 'UI kit', 'Every button, field and card'],
  ['store', 'Store', 'Where the app buys, and how it answers'],
  ['requests', 'Requests', 'All that a server has to answer'],
]

/** The client on a phone, and beside it whatever somebody wants to know who sees it for the first time. */
export function drawFrontPage(): string {
  const { name, slogan } = readBrandFile()
  // Each first entry of `WAYS` is the end of an address below /platform/, and opens in a tab of
  // its own so that the phone keeps its place.
  const ways = WAYS.map(
    ([path, title, about]) =>
      `<li><a href="/platform/${path}" target="_blank"><strong>${title}</strong>${about}</a></li>`,
  )
  // The order of the body matters. The frame has the page's origin and so shares its storage,
  // which has to be set before the client loads. `SHOW_CODE` looks up the element "code" as it
  // starts, and so comes after it.
  return drawPage(
    slogan,
    `<main class="front">
<div class="words">
  <img class="logo" src="/assets/brand/logo.svg" alt="${escapeText(name)}">
  <h1>Give it a photo of yours</h1>
  <p>Choose an app on the phone, add a photo and press Create. The photo stays on this machine.</p>
  <section>
    <h2>An account of your own</h2>
    <p>Sign in on the phone with any email address. What you have made so far stays yours.</p>
    <p class="code" id="code" role="status">The code that you are asked for will stand here.</p>
  </section>
  <section>
    <h2>Somebody who has been here a while</h2>
    <dl class="account">
      <dt>Email</dt><dd>free@example.com</dd>
      <dt>Password</dt><dd>open-sesame</dd>
    </dl>
  </section>
  <section>
    <h2>Behind the page</h2>
    <ul class="ways">${ways.join('')}</ul>
  </section>
</div>
<script>${PREPARE_PHONE}</script>
<iframe class="phone" src="/" title="${escapeText(name)} on a phone"></iframe>
<a class="button" href="/">Open ${escapeText(name)}</a>
<script>${SHOW_CODE}</script>
</main>`,
  )
}

/** Who tries the client for the first time wants to see a picture before an offer. */
const PREPARE_PHONE = `localStorage.setItem('${STORAGE_KEYS.ONBOARDING_PURCHASE_SHOW}', 'true')`

/**
 * Runs in the browser, hence the doubled backslash in the pattern. The mail's date has no zone and
 * is read as UTC+8; a code is shown while its mail is younger than 600,000 ms, ten minutes.
 * Without mail, or when asking fails, the age is no number and nothing changes. A code that stands
 * there already isn't written again, and a hidden tab doesn't ask.
 */
const SHOW_CODE = `
const place = document.getElementById('code')
const look = async () => {
  const [mail] = await fetch('/platform/mail').then(reply => reply.json()).catch(() => [])
  const age = mail && Date.now() - Date.parse(mail.date.replace(' ', 'T') + '+08:00')
  const code = age < 600_000 && /\\d{6}/.exec(mail.text)
  if (!code || place.dataset.code === code[0]) return
  place.dataset.code = code[0]
  place.innerHTML = '<strong></strong><span></span>'
  place.firstChild.textContent = code[0]
  place.lastChild.textContent = 'for ' + mail.to
}
setInterval(() => document.hidden || look(), 1000)
`
