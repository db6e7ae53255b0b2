// The sheet that a phone's store lays over the page. Whoever looks at the client chooses here how a purchase ends.
window.__showStoreSheet = ({ name, price, terms }) => {
  // Each button's `value` is the answer that the promise gives, so a new ending needs only a new
  // button here: "Pay in cash, later" resolves to 'pending'.
  const MARKUP = `
<style>
  dialog {
    box-sizing: border-box; width: 100%; max-width: 480px; margin: auto auto 0; padding: 20px 24px 32px; border: 0;
    border-radius: 20px 20px 0 0; background: #fff; color: #1f1f1f; font: 400 14px/20px Roboto, system-ui, sans-serif;
  }
  dialog::backdrop { background: rgb(0 0 0 / 50%) }
  h2 { margin: 16px 0 4px; font-size: 18px; font-weight: 500; line-height: 24px }
  header, p { color: #5f6368 }
  p { margin: 0 0 20px }
  strong { display: block; margin-bottom: 4px; color: #1f1f1f; font-size: 22px; font-weight: 500; line-height: 28px }
  button { font: 500 14px/20px Roboto, system-ui, sans-serif; cursor: pointer }
  .pay { width: 100%; padding: 14px; border: 0; border-radius: 24px; background: #01875f; color: #fff }
  nav { display: flex; flex-wrap: wrap; gap: 8px; margin-top: 20px }
  nav button { padding: 8px 14px; border: 1px solid #dadce0; border-radius: 18px; background: #fff; color: #1f1f1f }
</style>
<dialog aria-label="Store">
  <header>The store on this machine. No money moves.</header>
  <h2></h2>
  <strong></strong>
  <p></p>
  <button class="pay" value="">Pay</button>
  <nav>
    <button value="cancel">Close</button>
    <button value="pending">Pay in cash, later</button>
    <button value="Card declined">Card declined</button>
    <button value="already owned">Already owned</button>
  </nav>
</dialog>`
  return new Promise(resolve => {
    const host = document.createElement('div')
    // Popups make everything inert that comes after them, unless it says this.
    host.dataset.reactAriaTopLayer = 'true'
    // The shadow root keeps the bare selectors above, such as `dialog` and `h2`, from styling the
    // page, and the page's own rules from reaching in.
    const root = host.attachShadow({ mode: 'open' })
    root.innerHTML = MARKUP
    // Set as text, not written into the markup, so HTML in a name or price shows as plain
    // characters.
    root.querySelector('h2').textContent = name
    root.querySelector('strong').textContent = price
    root.querySelector('p').textContent = terms
    const dialog = root.querySelector('dialog')
    // Removing the host takes the dialog and its listeners with it, so each call builds a sheet of
    // its own. Closing resolves as well, with 'cancel'; callers need no catch for it.
    const choose = answer => {
      host.remove()
      resolve(answer)
    }
    dialog.addEventListener('click', event => {
      if (event.target === dialog) choose('cancel')
      else if (event.target.closest('button')) choose(event.target.closest('button').value)
    })
    dialog.addEventListener('cancel', () => choose('cancel'))
    // The dialog has to be in the document before `showModal`, which throws otherwise.
    document.body.append(host)
    dialog.showModal()
  })
}
