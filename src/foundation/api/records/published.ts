/** The state of apps, posts and pictures that their creator has shown to others. */
export const PUBLISHED = 10
