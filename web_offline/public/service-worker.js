// Answers a page load that fails with the offline page. Everything else goes to the network as it is.

// Count up when one of the files changes: they come from the cache from then on.
const CACHE = 'offline-4'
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
  if (request.mode === 'navigate') {
    event.respondWith(fetch(request).catch(() => caches.match(OFFLINE_PAGE)))
  } else if (FILES.includes(new URL(request.url).pathname)) {
    event.respondWith(caches.match(request).then(file => file ?? fetch(request)))
  }
})
