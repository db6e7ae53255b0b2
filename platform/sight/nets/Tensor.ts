/** Numbers in rows, columns and channels, as the nets hand them on. */
export type Tensor = { data: Float32Array; height: number; width: number; channels: number }

/** The learned numbers of one layer, with the sizes they are sorted by. */
export type Weights = { data: Float32Array; shape: number[] }
