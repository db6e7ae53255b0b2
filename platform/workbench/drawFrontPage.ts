import { escapeText } from '../escapeText'
import { drawPage, readBrandFile } from './drawPage'

const WAYS = [
  ['mail', 'Mail', 'The codes that new accounts are asked for'],
  ['events', 'Events', 'What the client counts while you use it'],
  ['reports', 'Reports', 'Errors, should there be any'],
  ['kit', 'UI kit', 'Every button, field and card'],
  ['store', 'Store', 'Where the app buys, and how it answers'],
]

/** The client on a phone, and beside it whatever somebody wants to know who sees it for the first time. */
export function drawFrontPage(): string {
  const { name, slogan } = readBrandFile()
  const ways = WAYS.map(
    ([path, title, about]) => `<li><a href="/platform/${path}"><strong>${title}</strong>${about}</a></li>`,
  )
  return drawPage(
    slogan,
    `<main class="front">
<div class="words">
  <img class="logo" src="/platform/brand/logo.svg" alt="${escapeText(name)}">
  <h1>Give it a photo of yours</h1>
  <p>Choose an app on the phone, add a photo and press Create. The photo stays on this machine.</p>
  <section>
    <h2>An account to sign in with</h2>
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
<iframe class="phone" src="/" title="${escapeText(name)} on a phone"></iframe>
<a class="button" href="/">Open ${escapeText(name)}</a>
</main>`,
  )
}
