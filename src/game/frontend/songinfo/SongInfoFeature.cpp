#include "game/frontend/songinfo/SongInfoFeature.h"

#include "game/frontend/songinfo/LikeButton.h"
#include "game/frontend/songinfo/LoadingScreenSongComponent.h"
#include "game/frontend/songinfo/SmoothSwitchSongArtworkElement.h"
#include "game/frontend/songinfo/SmoothSwitchSongElement.h"
#include "game/frontend/songinfo/SongArtworkSetter.h"
#include "game/frontend/songinfo/SongBackgroundElement.h"
#include "game/frontend/songinfo/SongCollectionCountElement.h"
#include "game/frontend/songinfo/SongDifficultyElement.h"
#include "game/frontend/songinfo/SongDownloadProgressElement.h"
#include "game/frontend/songinfo/SongInfoElement.h"
#include "game/frontend/songinfo/SongTagElements.h"
#include "game/rhythmgame/music/BaseSongEqualizerElement.h"
#include "game/text/SwayText.h"
#include "game/ui/images/SongArtworkElement.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/Icon.h"
#include "game/ui/widgets/LevelBars.h"
#include "game/ui/widgets/SongRow.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

void SongInfoFeature::RegisterTypes() {
  RegisterComponents<SongInfoElement, SongDifficultyElement, SongTagElement, SongTagElements, LikeButton,
                     SmoothSwitchSongElement, SmoothSwitchSongArtworkElement, SongTypeElementState>();
  RegisterComponents<SongDownloadProgressElement, TotalDownloadProgressElement>();
  RegisterComponents<SongBackgroundElement, SongArtworkSetter, LoadingScreenSongComponent,
                     SongCollectionCountElement>();
}

}  // namespace lumaro
