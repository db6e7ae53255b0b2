import { brandResources } from '#/foundation/config/brandResources'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { BaseImage } from '#/ui-kit/media/BaseImage'
import { InvalidImage } from '#/ui-kit/media/InvalidImage'
import { PictureBadge } from '#/ui-kit/media/PictureBadge'
import { PictureTile } from '#/ui-kit/media/PictureTile'
import { TransparencyBackdrop } from '#/ui-kit/media/TransparencyBackdrop'
import { UserAvatar } from '#/ui-kit/media/UserAvatar'
import avatarUrl from '#brand/avatar-1.svg?url&no-inline'
import { Sample } from './Sample'

const PICTURE = brandResources.image.Pemby_Search_Empty
/**
 * Shared by the image samples so that loading, failed and loaded pictures take up the same space
 * and can be compared.
 */
const BOX = { width: 104, height: 138, borderRadius: 'var(--radius-12)' }
/**
 * Names cover several words, an accented letter, a right-to-left script and an emoji. Ids are
 * strings because the long one exceeds Number.MAX_SAFE_INTEGER and would be rounded as a number.
 * Property names must match the props of UserAvatar, since entries are spread into it.
 */
const USERS = [
  { userId: '1', name: 'Mira Okafor' },
  { userId: '2', name: 'Tomás' },
  { userId: '361', name: 'نور' },
  { userId: '1810000000000000042', name: 'moon 🌙' },
  { userId: '', name: 'Guest' },
]

export function PictureSection() {
  // The failing samples use a data URL that does not load as an image, so they need no network.
  // The avatar's address is built as origin plus path; this works because the import asks Vite for
  // no-inline, as an inlined data URL could not follow an origin.
  return (
    <>
      <Sample name="BaseImage: loaded, soft, on its way, failed, transparent">
        <BaseImage src={PICTURE} alt="" style={BOX} />
        <BaseImage src={PICTURE} alt="" style={BOX} opacityAnimation />
        <BaseImage alt="" style={BOX} loader />
        <BaseImage src="data:image/png;base64,AA" alt="" style={BOX} />
        <div style={{ ...BOX, position: 'relative', overflow: 'hidden' }}>
          <TransparencyBackdrop sameLayer size={16} />
        </div>
      </Sample>
      <Sample name="UserAvatar">
        {[16, 28, 36, 44, 68].map(size => (
          <UserAvatar key={size} size={size} {...USERS[0]} />
        ))}
        {USERS.map(user => (
          <UserAvatar key={user.userId} {...user} />
        ))}
        <UserAvatar
          size={68}
          imageSrc={`${location.origin}${avatarUrl}`}
          name="Pemby"
          hasMask
          triggerIcon="+"
        />
        <UserAvatar
          size={68}
          imageSrc="data:image/png;base64,AA"
          {...USERS[1]}
          bottomRightIcon="base-success-normal"
        />
      </Sample>
      <Sample name="PictureTile, PictureBadge">
        <PictureTile src={PICTURE} />
        <PictureTile src={PICTURE} isChosen>
          <PictureBadge>
            <SvgIcon icon="base-change" size={14} />
          </PictureBadge>
        </PictureTile>
        <PictureTile onClick={() => {}}>
          <SvgIcon icon="base-plus" size={24} />
          Choose
        </PictureTile>
        <PictureTile size={100} src={PICTURE}>
          <PictureBadge size={36} aria-label="Change" onClick={() => {}}>
            <SvgIcon icon="base-camera" size={20} />
          </PictureBadge>
        </PictureTile>
      </Sample>
      <Sample name="InvalidImage">
        <div style={{ ...BOX, overflow: 'hidden' }}>
          <InvalidImage />
        </div>
      </Sample>
    </>
  )
}
