/**
 * How the user came to us ("meta", "seo", "share", "other", …), as every request says. Analytics write it once they have
 * loaded; the first requests of a page are made before.
 */
export const deliveryChannel = { name: 'other' }
