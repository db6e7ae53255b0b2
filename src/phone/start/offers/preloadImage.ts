/** Resolves once a picture can be shown without delay; rejects when it can't be loaded. */
export async function preloadImage(url: string): Promise<void> {
  const image = new Image()
  image.src = url
  await image.decode()
}
