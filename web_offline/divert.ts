// A script of its own, before the client's: those who are led to the app need not wait for it.
import '#/foundation/storage/provideStorage'
import '#/foundation/pageServices/straightenAddress'
import { divertShareLink } from '#/foundation/pageServices/divertShareLink'

divertShareLink()
