import { wireLayout } from '#/start/wireLayout'
import { rowOf } from './screenRegistry'

wireLayout(rowOf)
