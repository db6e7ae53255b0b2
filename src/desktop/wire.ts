import { wireLayout } from '#/start/wireLayout'
import { rowOf } from './screenViews'

wireLayout(rowOf)
