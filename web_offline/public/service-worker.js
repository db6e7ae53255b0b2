// Answers a page load that fails with the offline page. Everything else goes to the network as it is.

const CACHE = 'offline-1'
const OFFLINE_PAGE = '/offline.html'
const FILES = [OFFLINE_PAGE, '/images/network_error.png']

self.addEventListener('install', event => {
  event.waitUntil(
    caches
      .open(CACHE)
      .then(cache => cache.addAll(FILES.map(file => new Request(file, { cache: 'reload' }))))
      .then(() => self.skipWaiting()),
  )
})

self.addEventListener('activate', event => {
  event.waitUntil(
    caches
      .keys()
      .then(names => Promise.all(names.filter(name => name !== CACHE).map(name => caches.delete(name))))
      .then(() => self.clients.claim()),
  )
})

self.addEventListener('fetch', event => {
  const { request } = event
  const isPageLoad = request.mode === 'navigate'
  const isOfflineFile = FILES.includes(new URL(request.url).pathname)
  if (!isPageLoad && !isOfflineFile) return
  event.respondWith(
    fetch(request).catch(() => caches.match(isPageLoad ? OFFLINE_PAGE : request, { ignoreSearch: true })),
  )
})
