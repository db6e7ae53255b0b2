import type { ComponentType } from 'react'
import * as skeletons from '#/ui-kit/feedback/screenSkeletons'
import { Sample } from './Sample'

export function SkeletonSection() {
  return Object.entries<ComponentType>(skeletons).map(([name, Skeleton]) => (
    <Sample key={name} name={name} layout="frame">
      <Skeleton />
    </Sample>
  ))
}
