// Stands in for Google's sign-in library: its window offers a few addresses and answers with a code that is good once.
;(() => {
  const WINDOW = 'popup,width=420,height=560'
  const LOOK_MS = 300

  function initCodeClient({ state, callback, error_callback }) {
    const requestCode = () => {
      const chooser = window.open('/platform/google/choose', 'google-sign-in', WINDOW)
      if (!chooser) return error_callback?.({ type: 'popup_failed_to_open' })
      const receive = ({ origin, source, data }) => {
        if (origin !== location.origin || source !== chooser || !data?.credential) return
        stop()
        callback({ code: data.credential, state })
      }
      const timer = setInterval(() => {
        if (!chooser.closed) return
        stop()
        error_callback?.({ type: 'popup_closed' })
      }, LOOK_MS)
      const stop = () => {
        clearInterval(timer)
        window.removeEventListener('message', receive)
      }
      window.addEventListener('message', receive)
    }
    return { requestCode }
  }

  window.google = { accounts: { oauth2: { initCodeClient } } }
})()
