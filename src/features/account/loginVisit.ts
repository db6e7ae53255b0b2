/** Of the login that was opened last: what led to it, and whether its end has been reported. */
export const loginVisit = { reason: '', isReported: false }
