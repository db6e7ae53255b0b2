/** Shows the section at `src`. Whoever embeds it hears of its buttons: `frame.on('create', open)`. */
class Frame extends HTMLElement {
  static observedAttributes = ['src']
  #listeners = {}

  constructor() {
    super()
    this.attachShadow({ mode: 'open' }).addEventListener('click', ({ target }) => {
      const button = target.closest('[data-event]')
      if (button) this.#listeners[button.dataset.event]?.()
    })
  }

  /** Takes the place of who listened before. */
  on(name, listener) {
    this.#listeners[name] = listener
  }

  async attributeChangedCallback(_name, _before, src) {
    const answer = await fetch(src)
    const section = await answer.text()
    if (answer.ok && this.getAttribute('src') === src) this.shadowRoot.innerHTML = section
  }
}

if (!customElements.get('tamsel-frame')) customElements.define('tamsel-frame', Frame)
