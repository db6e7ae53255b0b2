/*
 * Renders each export of the two skeleton modules under its own name.
 */
import type { ComponentType } from 'react'
import * as screenSkeletons from '#/ui-kit/feedback/screenSkeletons'
import * as tabSkeletons from '#/ui-kit/feedback/tabSkeletons'
import { Sample } from './Sample'

export function SkeletonSection() {
  // Any new export appears here by itself, so these modules must export nothing but components
  // that work without props.
  return Object.entries<ComponentType>({ ...tabSkeletons, ...screenSkeletons }).map(([name, Skeleton]) => (
    <Sample key={name} name={name} layout="frame">
      <Skeleton />
    </Sample>
  ))
}
