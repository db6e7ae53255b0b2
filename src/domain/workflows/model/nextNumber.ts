/** One more than the highest that follows the name among these titles. */
export function nextNumber(name: string, titles: string[]): number {
  const numbers = titles
    .filter(title => title.startsWith(name) && /^\d{1,5}$/.test(title.slice(name.length)))
    .map(title => Number(title.slice(name.length)))
  return Math.max(0, ...numbers) + 1
}
