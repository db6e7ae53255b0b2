// A sheet that the phone lays over the page, where the store or another app would open. Whoever looks at the client
// chooses here how that ends. The first of the answers is the one that people mostly give.
window.__showHostSheet = ({ label, note, title, strong = '', text = '', image = '', answers }) => {
  const MARKUP = `
<style>
  dialog {
    box-sizing: border-box; width: 100%; max-width: 480px; margin: auto auto 0; padding: 20px 24px 32px; border: 0;
    border-radius: 20px 20px 0 0; background: #fff; color: #1f1f1f; font: 400 14px/20px Roboto, system-ui, sans-serif;
  }
  dialog::backdrop { background: rgb(0 0 0 / 50%) }
  h2 { margin: 16px 0 4px; font-size: 18px; font-weight: 500; line-height: 24px }
  header, p { color: #5f6368 }
  p { margin: 0 0 20px; overflow-wrap: anywhere }
  img { display: block; max-width: 160px; max-height: 160px; margin: 12px 0; border-radius: 12px }
  strong { display: block; margin-bottom: 4px; color: #1f1f1f; font-size: 22px; font-weight: 500; line-height: 28px }
  strong:empty, img:not([src]) { display: none }
  button { font: 500 14px/20px Roboto, system-ui, sans-serif; cursor: pointer }
  .first { width: 100%; padding: 14px; border: 0; border-radius: 24px; background: #01875f; color: #fff }
  nav { display: flex; flex-wrap: wrap; gap: 8px; margin-top: 20px }
  nav button { padding: 8px 14px; border: 1px solid #dadce0; border-radius: 18px; background: #fff; color: #1f1f1f }
</style>
<dialog>
  <header></header>
  <h2></h2>
  <strong></strong>
  <img alt="">
  <p></p>
  <button class="first"></button>
  <nav></nav>
</dialog>`
  return new Promise(resolve => {
    const host = document.createElement('div')
    // Popups make everything inert that comes after them, unless it says this.
    host.dataset.reactAriaTopLayer = 'true'
    const root = host.attachShadow({ mode: 'open' })
    root.innerHTML = MARKUP
    const find = selector => root.querySelector(selector)
    find('header').textContent = note
    find('h2').textContent = title
    find('strong').textContent = strong
    find('p').textContent = text
    // Without a picture `src` stays unset, and the style for `img:not([src])` hides the element.
    if (image) find('img').src = image
    // Entries keep the order in which the names were written, except that names like '1' or '2'
    // move to the front in rising order. At least one answer is needed: `fill` cannot take apart
    // an undefined first.
    const [first, ...others] = Object.entries(answers)
    // The name becomes the caption and the value what the promise gives: `{ Pay: 'ok' }` shows Pay
    // and resolves to 'ok'. A button's value is a string, so a number 1 comes back as '1'.
    const fill = (button, [name, value]) => Object.assign(button, { textContent: name, value })
    fill(find('.first'), first)
    find('nav').append(...others.map(answer => fill(document.createElement('button'), answer)))
    const dialog = find('dialog')
    dialog.ariaLabel = label
    const choose = answer => {
      host.remove()
      resolve(answer)
    }
    // A click on the backdrop reports the dialog itself as target; one on the heading or text
    // matches neither branch and leaves the sheet open.
    dialog.addEventListener('click', event => {
      if (event.target === dialog) choose('cancel')
      else if (event.target.closest('button')) choose(event.target.closest('button').value)
    })
    // Escape fires this event and no click, so without it the promise would stay open.
    dialog.addEventListener('cancel', () => choose('cancel'))
    document.body.append(host)
    dialog.showModal()
  })
}
