#include "game/componentlibrary/menus/PrototypeScreenSongInfoElement.h"

#include "engine/render/Sprite.h"
#include "engine/ui/Image.h"
#include "game/text/SwayText.h"
#include "game/ui/motion/AnimSequencer.h"
#include "model/config/songs.h"

namespace lumaro {

void PrototypeScreenSongInfoElement::Setup(
    const config::SongTemplate& song, const Ref<Sprite>& sprite, bool playScrollingAnim) {
  songArt->SetPicture(sprite);
  songTitleText->SetLoc(song.SongTitleLoc());
  artistText->SetLoc(song.SongArtistLoc());
  if (playScrollingAnim && scrollingAnim) scrollingAnim->PlayFromStart();
}

}  // namespace lumaro
